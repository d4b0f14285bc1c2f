#pragma once
#include <QJsonObject>
#include <QTimer>

// Texts, lists, switches and numbers that outlive the run, in one JSON file. Reads come from memory; a write
// reaches the file with the next turn of the event loop, whole or not at all.
class PreferenceStore {
public:
    explicit PreferenceStore(const QString &file);
    ~PreferenceStore() { flush(); }

    QJsonValue value(const QString &key) const; // undefined: absent
    void set(const QString &key, const QJsonValue &value);
    void remove(const QString &key);
    void keepOnly(const QStringList &beginnings); // of keys
    void clear();
    bool flush();

private:
    void read();
    void changed();

    QString m_file;
    QJsonObject m_values;
    QTimer m_write;
    bool m_unwritten = false;
};

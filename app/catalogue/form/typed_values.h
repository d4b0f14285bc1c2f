#pragma once
#include <QObject>
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

// What is typed into a form or one of its rows: texts under the names that the server has for them. It knows
// what they were at first, for an edit sends only what was changed.
class TypedValues : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("They are made by their editor")
    Q_PROPERTY(QVariant values READ values NOTIFY changed)
    Q_PROPERTY(QVariant faults READ faults NOTIFY faultsChanged)
public:
    explicit TypedValues(QObject *parent) : QObject(parent) {}

    void open(const QVariantMap &stored);
    Q_INVOKABLE void set(const QString &key, const QString &text);
    void preset(const QString &key, const QString &text);    // which is no change
    void setStored(const QString &key, const QString &text); // by another till: what was typed stays

    const QVariantMap &values() const { return m_values; }
    QString text(const QString &key) const { return m_values.value(key).toString().trimmed(); }
    QString storedText(const QString &key) const { return m_opened.value(key).toString().trimmed(); }
    QVariantMap changes() const; // trimmed
    // What was meant for something else is emptied, and missing until it is typed; 0 means the same for all.
    void askAnew(const QStringList &keys);
    void takeBack(); // it was meant for this after all
    QStringList missing() const;

    bool isUntouched() const; // or as it was again

    void doubt(); // a save got no answer: what it carried stays a change, also if it is typed back

    const QVariantMap &faults() const { return m_faults; } // what is wrong, by key
    bool isFaulty() const { return !m_faults.isEmpty(); }
    void setFaults(const QVariantMap &faults);

Q_SIGNALS:
    void changed();
    void faultsChanged();

private:
    QVariantMap m_opened;
    QVariantMap m_values;
    QVariantMap m_faults;
    QVariantMap m_setAside; // what was there before it was asked anew
    QStringList m_doubted;
};

QString typedNumber(double number);     // "12.5"
QString typedUnlessZero(double number); // an empty field stands for 0
bool isTypedNumber(const QString &text);

#pragma once
#include <QColor>
#include <QQmlEngine>

// One kind of media, with the space that it takes.
class StorageItem : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("ManageStorageScreenState has them.")
    Q_PROPERTY(QString label MEMBER label CONSTANT) // the key of its text
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
    Q_PROPERTY(QColor color MEMBER color CONSTANT)
    Q_PROPERTY(QString size READ size NOTIFY changed)
    Q_PROPERTY(bool selected MEMBER selected NOTIFY changed)
public:
    static QList<StorageItem *> all(QObject *parent);
    static QString fmt(qint64 bytes);

    QString size() const { return fmt(bytes); }

    QString label;
    QString icon;
    QColor color;
    QString path; // the folders of what was sent and of thumbnails lie within it
    qint64 bytes = 0;
    bool selected = false;

Q_SIGNALS:
    void changed();

private:
    StorageItem(const char *label, const char *icon, const char *color, const QString &path, QObject *parent);
};

#pragma once
#include "media/media_item.h"
#include <QObject>
#include <QUrl>

// One picture or video of the viewer, with what the user has added to it.
class MediaEntry : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The viewer makes its entries.")
    Q_PROPERTY(bool isVideo READ isVideo CONSTANT)
    Q_PROPERTY(QString file READ file CONSTANT)
    Q_PROPERTY(QString url READ url CONSTANT)
    Q_PROPERTY(QUrl address READ address CONSTANT) // of a picture, wherever it lies
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(QString caption READ caption WRITE setCaption NOTIFY captionChanged)
public:
    MediaEntry(const MediaItem &item, QObject *parent) : QObject(parent), m_item(item) {}

    static QString nameOf(const MediaItem &item) { return item.file.section(u'/', -1); } // empty: no file

    MediaItem item() const { return m_item; }
    bool isVideo() const { return !m_item.isImage(); }
    QString file() const { return m_item.file; }
    QString url() const { return m_item.url; }
    QUrl address() const;
    QString name() const { return nameOf(m_item); }
    QString caption() const { return m_caption; }
    void setCaption(const QString &caption);

Q_SIGNALS:
    void captionChanged();

private:
    MediaItem m_item;
    QString m_caption;
};

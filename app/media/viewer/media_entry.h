#pragma once
#include "media/editor/picture_edits.h"
#include "media/editor/trim_controller.h"
#include "media/media_item.h"
#include <QObject>
#include <QUrl>

// One picture or video of the viewer, with what the user has added to it.
class MediaEntry : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The viewer makes its entries.")
    Q_PROPERTY(bool isVideo READ isVideo CONSTANT)
    Q_PROPERTY(QString file READ file NOTIFY itemChanged)
    Q_PROPERTY(QString url READ url NOTIFY itemChanged)
    Q_PROPERTY(QUrl address READ address NOTIFY itemChanged) // of a picture, wherever it lies
    Q_PROPERTY(QString name READ name NOTIFY itemChanged)
    Q_PROPERTY(QString caption READ caption WRITE setCaption NOTIFY captionChanged)
    Q_PROPERTY(PictureEdits *edits READ edits CONSTANT)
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
    PictureEdits *edits() const { return m_edits; }
    TrimController &trimCtrl() { return m_trimCtrl; }

    void replacePicture(const QString &file); // by a part of it

Q_SIGNALS:
    void itemChanged();
    void captionChanged();

private:
    MediaItem m_item;
    QString m_caption;
    PictureEdits *m_edits = new PictureEdits(this);
    TrimController m_trimCtrl;
};

#pragma once
#include <QImage>
#include <QQuickItem>

// Shows a picture that changes often or was just made, cropped to fill the item.
class LivePicture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QImage picture READ picture WRITE setPicture NOTIFY pictureChanged)
    Q_PROPERTY(bool mirrored MEMBER m_mirrored NOTIFY pictureChanged)
public:
    explicit LivePicture(QQuickItem *parent = nullptr);

    QImage picture() const { return m_picture; }
    void setPicture(const QImage &picture);

Q_SIGNALS:
    void pictureChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *before, UpdatePaintNodeData *) override;

private:
    QImage m_picture;
    bool m_mirrored = false;
};

#pragma once
#include <QImage>
#include <QQuickItem>

// Shows a picture that changes often or was just made: the whole of it, or as much as fills the item.
class LivePicture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool mirrored MEMBER m_mirrored NOTIFY layoutChanged)
    Q_PROPERTY(bool cover MEMBER m_cover NOTIFY layoutChanged)
public:
    explicit LivePicture(QQuickItem *parent = nullptr);

    QImage picture() const { return m_picture; }
    void setPicture(const QImage &picture);
    Q_INVOKABLE QPointF placeInPicture(QPointF point) const; // in shares of the picture's size

Q_SIGNALS:
    void layoutChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *before, UpdatePaintNodeData *) override;

    bool m_mirrored = false;

private:
    QImage m_picture;
    bool m_cover = false;
};

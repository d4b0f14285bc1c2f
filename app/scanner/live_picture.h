#pragma once
#include <QImage>
#include <QQuickItem>

// Shows a picture that changes often or was just made, cropped to fill the item.
class LivePicture : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool mirrored MEMBER m_mirrored NOTIFY mirroredChanged)
public:
    explicit LivePicture(QQuickItem *parent = nullptr);

    void setPicture(const QImage &picture);

Q_SIGNALS:
    void mirroredChanged();

protected:
    QSGNode *updatePaintNode(QSGNode *before, UpdatePaintNodeData *) override;

private:
    QImage m_picture;
    bool m_mirrored = false;
};

#pragma once
#include <QQuickItem>

// Holds cards with buttons: the arrows lead the keyboard from button to button.
class ArrowScope : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
public:
    explicit ArrowScope(QQuickItem *parent = nullptr);

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    QRectF placeOf(const QQuickItem *button) const;
    void notePlace();

    QRectF m_place; // where the keyboard was last: its card may be gone
};

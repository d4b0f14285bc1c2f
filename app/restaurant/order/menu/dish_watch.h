#pragma once
#include "restaurant/order/order_line.h"
#include <QObject>

// A dish as a guest has it among his unsent lines; else as the menu has it, without portions.
class DishWatch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int guestId MEMBER m_guestId NOTIFY askedFor)
    Q_PROPERTY(DishKey dish MEMBER m_dish NOTIFY askedFor)
    Q_PROPERTY(OrderLine line READ line NOTIFY changed)
public:
    explicit DishWatch(QObject *parent = nullptr);

    const OrderLine &line() const { return m_line; }

Q_SIGNALS:
    void askedFor();
    void changed();

protected:
    int m_guestId = 0;
    DishKey m_dish;

private:
    void look();

    OrderLine m_line;
};

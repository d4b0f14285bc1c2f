#include "restaurant/order/menu/dish_watch.h"
#include "restaurant/order/guest_orders.h"
#include "stock/stock_list.h"

DishWatch::DishWatch(QObject *parent) : QObject(parent)
{
    connect(this, &DishWatch::askedFor, this, &DishWatch::look);
    connect(&appContainer.read(guestOrders), &GuestOrders::changed, this, &DishWatch::look);
    connect(stock->model(), &QAbstractItemModel::dataChanged, this, &DishWatch::look);
    connect(stock->model(), &QAbstractItemModel::modelReset, this, &DishWatch::look);
}

void DishWatch::look()
{
    const GuestOrder order = guestOrders->of(m_guestId);
    const OrderLine *picked = order.line(m_dish);
    const OrderLine line = picked ? *picked : OrderLine::fromMenu(m_dish).value_or(OrderLine());
    if (std::exchange(m_line, line) != line) Q_EMIT changed();
}

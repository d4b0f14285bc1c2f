#pragma once
#include "restaurant/order/menu/dish_watch.h"

// The sheet that gives unsent portions of a dish to another guest of the table.
class MoveItem : public DishWatch {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString summary READ summary NOTIFY changed)
    Q_PROPERTY(QVariantList targets READ targets NOTIFY askedFor)
public:
    using DishWatch::DishWatch;

    QString summary() const;
    QVariantList targets() const; // each with `guestId` and `label`

    Q_INVOKABLE void move(int toGuest, const QString &quantity); // closes the sheet, or says why not
};

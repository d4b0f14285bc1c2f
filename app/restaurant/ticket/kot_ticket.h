#pragma once
#include "paper/escpos/roll.h"
#include "restaurant/order/order_line.h"
#include <QDateTime>

// What went to the kitchen with one send.
struct KotTicket {
    QString kotNumber = {};
    QString tableName;
    QString guestLabel;
    QString note = {};
    OrderLines lines;

    OrderLines kotPrintableOrder() const;                          // those that the kitchen makes
    QByteArray bytes(Roll roll, const QDateTime &printedAt) const; // on any thread
};

#pragma once
#include "paper/escpos/roll.h"
#include "restaurant/order/order_line.h"
#include <QDateTime>

// What went to the kitchen with one send.
struct KotTicket {
    int guestId = 0;
    int id = 0; // by which his lines name it
    QString kotNumber = {};
    QString tableName;
    QString guestLabel;
    QString note = {};
    OrderLines lines;
    QDateTime sentAt = QDateTime::currentDateTime(); // its paper may come late

    OrderLines kotPrintableOrder() const; // those that the kitchen makes
    QByteArray bytes(Roll roll) const;    // on any thread
};

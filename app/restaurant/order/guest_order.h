#pragma once
#include "restaurant/order/order_line.h"

// What one guest has picked, until the server is known to have it.
struct GuestOrder {
    static constexpr int mostPortions = 9999; // of a line

    OrderLines lines;        // free to change, in the order in which they were picked
    OrderLines frozen;       // a ticket that is on its way, or got no answer
    QString note;            // of that ticket; after a refusal it is offered again
    QString owner;           // for when he has left the floor
    bool sendingKot = false; // until the ticket is printed, too
    // A try got no answer. Until one is taken, a line that stays as it was keeps its id, or it would be
    // cooked twice.
    bool isInDoubt = false;

    bool isEmpty() const { return lines.isEmpty() && frozen.isEmpty(); }
    const OrderLine *line(DishKey dish) const;
    double total() const;

    void add(OrderLine line, int portions); // fewer, if negative; a line that is there keeps its price
    void freeze(const QString &ticketNote);
    void thaw();         // the server has refused the ticket
    void forgetTicket(); // the server has it

    bool operator==(const GuestOrder &) const = default;
};

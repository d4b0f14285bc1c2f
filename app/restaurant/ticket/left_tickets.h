#pragma once
#include "restaurant/ticket/kot_ticket.h"
#include <QCoroTask>

// A ticket lies on the disk from the moment in which it goes out until it has its paper, or
// the cook has been told.
QCoro::Task<SentNote::Ref> noteTicket(KotTicket ticket);

void countAsSent(int ticketId); // by this run: it is none of those that are left

// What an earlier run has left there, and the kitchen is still to cook, waits as if its paper had failed now,
// once its business is open.
QCoro::Task<void> tellLeftTickets();

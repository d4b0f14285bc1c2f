#pragma once
#include "restaurant/ticket/kot_ticket.h"
#include <QCoroTask>

// Prints on the kitchen's printer, asks what to do as long as that fails, and says how it has ended. Where
// the kitchen has no printer, who has waited for the ticket is asked for one at once, and others once their
// hand rests.
QCoro::Task<void> printTicket(KotTicket ticket, bool isWaitedFor = true);

// The confirmation, where tickets are not printed.
QCoro::Task<void> showKOTSentSheet(KotTicket ticket);

#pragma once
#include "restaurant/ticket/kot_ticket.h"
#include <QCoroTask>

// Prints on the kitchen's printer, asks what to do as long as that fails, and says how it has ended.
QCoro::Task<void> printTicket(KotTicket ticket);

// The confirmation, where tickets are not printed.
QCoro::Task<void> showKOTSentSheet(KotTicket ticket);

#pragma once
#include "restaurant/ticket/kot_ticket.h"
#include <QCoroTask>

// The confirmation, where tickets are not printed.
QCoro::Task<void> showKOTSentSheet(KotTicket ticket);

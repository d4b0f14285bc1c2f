#pragma once
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QPointer>

// "SEND TO KOT": opens the sheet that asks for the note and sends, and gives its answer. After a ticket
// without an answer from the server it sends that again, and then what has been ordered since.
Answer onSendToKOTPressed(int guestId);

// Sends a guest's unsent lines as one ticket, and prints or confirms it. It needs no screen, and leaves the
// window free: the waiter goes on to the next dish or table. Only where he has waited in a sheet, to which
// `waiting` belongs, another one confirms it, and asks at once for a printer that the kitchen lacks:
// elsewhere it would get the letters of the next dish.
QCoro::Task<void> sendKOT(int guestId, QString note, QPointer<QObject> waiting = {});

#pragma once
#include <QCoroTask>

// "SEND TO KOT": asks for the note and sends. A ticket without an answer goes again as it was, and alone.
QCoro::Task<void> onSendToKOTPressed(int guestId);

// Sends a guest's unsent lines as one ticket, and prints or confirms it. It needs no screen, and leaves the
// window free: the waiter goes on to the next dish or table.
QCoro::Task<void> sendKOT(int guestId, QString note);

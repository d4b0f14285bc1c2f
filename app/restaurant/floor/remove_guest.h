#pragma once
#include <QCoroTask>

// Removes a guest after a question that names what would be lost. With sent dishes only if the settings allow
// it, and never unless the server has told what he has.
QCoro::Task<void> askToRemoveGuest(int guestId);

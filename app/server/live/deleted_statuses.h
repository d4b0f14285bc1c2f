#pragma once
#include <QCoroTask>

// Asks which statuses of the chat program were deleted since the last time. Nothing here shows statuses, so
// only the place in the server's list is kept.
QCoro::Task<bool> syncDeletedStatuses();

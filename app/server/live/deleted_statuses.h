#pragma once
#include <QCoroTask>

// Asks which statuses of the chat program were deleted since the last time, and forgets them.
QCoro::Task<bool> syncDeletedStatuses();

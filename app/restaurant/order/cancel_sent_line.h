#pragma once
#include <QCoroTask>

// Takes a sent dish off a guest's bill, whatever has become of it, after a question. The line stays in sight.
QCoro::Task<void> cancelSentLine(int guestId, int lineId);

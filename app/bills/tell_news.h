#pragma once
#include "dialogs/question.h"
#include <QCoroTask>

// Shows news that nobody has asked for, once nobody writes a bill or answers another sheet: it would take his
// keys and scans. Gives the answer, or nothing if it `isWanted` no longer.
QCoro::Task<QVariant> tellNews(dialogs::Question news, std::function<bool()> isWanted);

#pragma once
#include <QCoroTask>

// Whether sent dishes may be taken off a bill, by the settings as they are now. If not, the user is told.
QCoro::Task<bool> isCancellingAllowed();

// Then it asks, too. True: yes, and it is still the same business.
QCoro::Task<bool> askToCancel(QString item);

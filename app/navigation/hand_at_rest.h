#pragma once
#include <QCoroTask>

// Ends once no key and no press has come for a second. A question that comes by itself amid other work waits
// for that: it would get what is meant for that work. Nobody has aimed at it in its first moment, so no press
// counts then.
QCoro::Task<void> handAtRest();

#pragma once
#include <QCoroTask>

// Reads the list anew. For whoever had no business until then, what belongs to the first one follows. True
// when a list came, be it an empty one.
QCoro::Task<bool> readBusinesses();

#pragma once
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QString>

// The session token: in memory for the run, and in the system's credential store between runs. Never in a
// file of ours; without a credential store it ends with the run.
class ProtectedToken {
public:
    static QCoro::Task<void> load();
    static QString value();
    static void set(const QString &token); // empty: forget it

    // Given once the last one has been written. False: the next run won't have it.
    static Answer isKept();
};

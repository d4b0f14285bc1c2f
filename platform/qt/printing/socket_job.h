#pragma once
#include "platform/print_outcome.h"
#include <QCoroTask>
#include <QIODevice>
#include <QLoggingCategory>
#include <QPointer>
#include <QTimer>

Q_DECLARE_LOGGING_CATEGORY(transports)

// Ends a wait: when its time is up, or earlier when it is rung. Whoever waits goes on from the event loop,
// never inside a signal of the socket, which it may therefore delete.
class Alarm : public QTimer {
public:
    Alarm();
    void ring();
    QCoro::Task<bool> rungWithin(std::chrono::milliseconds time);

private:
    bool m_rung = false;
};

// Writes a job to an open socket, for as long as bytes keep moving. The socket may be closed or deleted
// meanwhile.
QCoro::Task<PrintOutcome> writeJob(QPointer<QIODevice> socket, QByteArray bytes,
                                   std::chrono::milliseconds patience);

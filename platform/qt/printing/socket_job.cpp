/*
 * Writes a job to a socket and watches that its bytes keep moving. writeJob() sleeps on an Alarm,
 * which the socket's signals ring, and looks at the socket anew after each waking. A ring only
 * sets a flag and hastens the timer, so the coroutine goes on from the timer's event.
 */
#include "platform/qt/printing/socket_job.h"
#include <QCoroTimer>

Q_LOGGING_CATEGORY(transports, "quorvan.transports")

Alarm::Alarm()
{
    setSingleShot(true);
    setTimerType(Qt::PreciseTimer);
}

void Alarm::ring()
{
    m_rung = true;
    // If nobody waits yet, the flag alone stays and shortens the next wait to nothing.
    if (isActive()) start(0);
}

QCoro::Task<bool> Alarm::rungWithin(std::chrono::milliseconds time)
{
    start(m_rung ? std::chrono::milliseconds(0) : time);
    co_await static_cast<QTimer *>(this);
    if (!m_rung) { // after a stall, what has come meanwhile gets one more turn
        start(std::chrono::milliseconds(0));
        co_await static_cast<QTimer *>(this);
    }
    // Clears the ring, so that the next wait needs a new one.
    co_return std::exchange(m_rung, false);
}

QCoro::Task<PrintOutcome> writeJob(QPointer<QIODevice> socket, QByteArray bytes,
                                   std::chrono::milliseconds patience)
{
    if (!socket || !socket->isWritable()) co_return PrintOutcome::NotSent;

    Alarm alarm;
    qint64 moved = 0;
    QObject::connect(socket, &QIODevice::bytesWritten, &alarm, [&](qint64 count) {
        moved += count;
        alarm.ring();
    });
    QObject::connect(socket, &QIODevice::readChannelFinished, &alarm, &Alarm::ring);
    QObject::connect(socket, &QIODevice::aboutToClose, &alarm, &Alarm::ring);
    QObject::connect(socket, &QObject::destroyed, &alarm, &Alarm::ring);

    if (socket->write(bytes) < 0) co_return PrintOutcome::NotSent;
    // Set, not added: of 12600 bytes with 8000 still waiting, 4600 have left, whatever was counted
    // during write().
    if (socket) moved = bytes.size() - socket->bytesToWrite(); // what left at once is not announced
    while (moved < bytes.size()) {
        const bool isWaiting = socket && socket->bytesToWrite() > 0; // a lost connection drops what waited
        // Patience begins anew with each ring, so it limits a standstill, not the whole job.
        if (isWaiting && co_await alarm.rungWithin(patience)) continue;
        qCWarning(transports) << (isWaiting ? "the printer takes no more after" : "the printer is gone after")
                              << moved << "of" << bytes.size() << "bytes";
        co_return PrintOutcome::BrokeOff;
    }
    co_return PrintOutcome::HandedOver;
}

#include "platform/qt/printing/qt_network_printers.h"
#include "platform/qt/printing/socket_job.h"
#include <QDeadlineTimer>
#include <QNetworkProxy>
#include <QTcpSocket>
#ifdef Q_OS_WIN
#include <ws2tcpip.h>
#else
#include <linux/sockios.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#endif

using namespace std::chrono_literals;

static QCoro::Task<bool> connectTo(QTcpSocket *socket, QString host, std::chrono::milliseconds timeout)
{
    Alarm alarm;
    QObject::connect(socket, &QTcpSocket::connected, &alarm, &Alarm::ring);
    QObject::connect(socket, &QTcpSocket::errorOccurred, &alarm, &Alarm::ring);
    socket->setProxy(QNetworkProxy::NoProxy);
    // Unbuffered, Qt does not read by itself; if it did, it would swallow what wasReset() asks for.
    socket->connectToHost(host, NetworkPrinters::port, QIODevice::ReadWrite | QIODevice::Unbuffered);
    co_await alarm.rungWithin(timeout);
    co_return socket->state() == QTcpSocket::ConnectedState;
}

// A printer that another till is using refuses. Nothing has left by then, so another try can't print twice.
static QCoro::Task<bool> connectWhenFree(QTcpSocket *socket, QString host, std::chrono::milliseconds busyFor)
{
    const QDeadlineTimer end(busyFor);
    while (!co_await connectTo(socket, host, 5s)) {
        if (socket->error() != QAbstractSocket::ConnectionRefusedError || end.hasExpired()) co_return false;
        Alarm pause;
        co_await pause.rungWithin(250ms);
    }
    co_return true;
}

// Whether the printer hung up on bytes that it had not read. To Qt that is the same as hanging up after the
// last.
static bool wasReset(const QTcpSocket &socket)
{
    int error = 0;
    socklen_t size = sizeof error;
    return getsockopt(socket.socketDescriptor(), SOL_SOCKET, SO_ERROR, reinterpret_cast<char *>(&error),
                      &size) != 0 ||
           error != 0;
}

// Bytes that the system holds, for want of room in the printer. Windows doesn't tell.
static int unacknowledged([[maybe_unused]] const QTcpSocket &socket)
{
    int bytes = 0;
#ifndef Q_OS_WIN
    if (ioctl(int(socket.socketDescriptor()), SIOCOUTQ, &bytes) != 0) return 0;
#endif
    return bytes;
}

static QCoro::Task<bool> takesAll(const QTcpSocket *socket, std::chrono::milliseconds patience)
{
    QDeadlineTimer end(patience);
    for (int before = 0, left; (left = unacknowledged(*socket)) > 0; before = left) {
        if (left != before) end.setRemainingTime(patience);
        if (wasReset(*socket) || end.hasExpired()) co_return false;
        Alarm pause;
        co_await pause.rungWithin(20ms);
    }
    co_return true;
}

// Else the system would go on sending, and the job come out beside the next try.
static void cutOff(const QTcpSocket &socket)
{
    const linger never{1, 0};
    setsockopt(socket.socketDescriptor(), SOL_SOCKET, SO_LINGER, reinterpret_cast<const char *>(&never),
               sizeof never);
}

QCoro::Task<bool> QtNetworkPrinters::isReachable(QString host, std::chrono::milliseconds timeout)
{
    QTcpSocket socket;
    co_return co_await connectTo(&socket, host, timeout);
}

QCoro::Task<PrintOutcome> QtNetworkPrinters::send(QString host, QByteArray bytes)
{
    const auto patience = this->patience, lingering = this->lingering; // a job may outlive the service
    QTcpSocket socket;
    if (!co_await connectWhenFree(&socket, host, busyFor)) {
        qCWarning(transports) << "no connection to" << host << socket.error();
        co_return PrintOutcome::NotSent;
    }
    // Left alone, the system's buffer grows to megabytes, and behind it a slow printer would seem to stand
    // still.
    socket.setSocketOption(QTcpSocket::SendBufferSizeSocketOption, 64 * 1024);

    PrintOutcome outcome = co_await writeJob(&socket, bytes, patience);
    if (outcome == PrintOutcome::HandedOver && !co_await takesAll(&socket, patience)) {
        qCWarning(transports) << host << "stands still with the job half read";
        outcome = PrintOutcome::BrokeOff;
    }
    if (outcome == PrintOutcome::HandedOver) {
        Alarm pause;
        co_await pause.rungWithin(lingering);
        if (wasReset(socket)) {
            qCWarning(transports) << host << "hung up before it had read the job";
            outcome = PrintOutcome::BrokeOff;
        } else {
            socket.read(64 * 1024); // closing over an unread status would drop what is still on its way
        }
    }
    if (outcome == PrintOutcome::BrokeOff) cutOff(socket);
    socket.abort();
    co_return outcome;
}

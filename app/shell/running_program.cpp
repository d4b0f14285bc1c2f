#include "shell/running_program.h"
#include "platform/local_address.h"
#include <QCoroLocalSocket>
#include <QCoroTimer>
#include <QCryptographicHash>
#include <QDataStream>
#include <QDeadlineTimer>
#include <QDir>
#include <QLocalSocket>

using namespace std::chrono_literals;

static QString addressFor(const QString &folder)
{
    const QByteArray name =
        QCryptographicHash::hash(QDir(folder).canonicalPath().toUtf8(), QCryptographicHash::Sha256);
    return localAddress(QStringLiteral("quorvan-") + QString::fromLatin1(name.toHex().left(16)));
}

RunningProgram::RunningProgram(const QString &folder, QObject *parent)
    : QObject(parent),
      m_lock(folder + QStringLiteral("/running.lock")),
      m_address(addressFor(folder))
{
    m_lock.setStaleLockTime(0); // however long it runs
    connect(&m_server, &QLocalServer::newConnection, this,
            [this] { receive(m_server.nextPendingConnection()); });
}

QCoro::Task<bool> RunningProgram::start(QStringList arguments)
{
    // The other one may be about to listen or about to end.
    for (const QDeadlineTimer patience(10s); !patience.hasExpired(); co_await QCoro::sleepFor(100ms)) {
        if (m_lock.tryLock() || m_lock.error() != QLockFile::LockFailedError) {
            listen();
            co_return true;
        }
        if (co_await handOver(arguments)) co_return false;
        m_lock.removeStaleLockFile(); // what a crash or a power cut left; this fails while its owner runs
    }
    qWarning("Quorvan is running on this data folder already, but does not answer.");
    co_return false;
}

void RunningProgram::listen()
{
    QLocalServer::removeServer(m_address); // what a crash left
    m_server.setSocketOptions(QLocalServer::UserAccessOption);
    if (!m_server.listen(m_address))
        qWarning("A second start will not reach this program: %s", qPrintable(m_server.errorString()));
}

void RunningProgram::receive(QLocalSocket *second)
{
    connect(second, &QLocalSocket::disconnected, second, &QObject::deleteLater);
    connect(second, &QLocalSocket::readyRead, this, [this, second] {
        QDataStream stream(second);
        QStringList arguments;
        stream.startTransaction();
        stream >> arguments;
        if (!stream.commitTransaction()) return; // more is to come
        second->write("received");
        Q_EMIT startedAgain(arguments);
    });
}

QCoro::Task<bool> RunningProgram::handOver(QStringList arguments)
{
    const std::unique_ptr<QLocalSocket, QScopedPointerDeleteLater> first(new QLocalSocket);
    first->connectToServer(m_address);
    if (!first->waitForConnected(1000)) co_return false;
    QDataStream stream(first.get());
    stream << arguments;
    co_return !(co_await qCoro(first.get()).readAll(3s)).isEmpty();
}

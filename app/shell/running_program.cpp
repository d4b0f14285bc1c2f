#include "shell/running_program.h"
#include "account/force_update.h"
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

// It travels as the last argument, which a program that doesn't know it passes over.
static const QString versionMark = QStringLiteral("--started-version=");

static QString takeVersion(QStringList &arguments)
{
    const bool isGiven = !arguments.isEmpty() && arguments.last().startsWith(versionMark);
    return isGiven ? arguments.takeLast().mid(versionMark.size()) : QString();
}

RunningProgram::RunningProgram(const QString &folder, const QString &version, QObject *parent)
    : QObject(parent),
      m_version(version),
      m_lock(folder + QStringLiteral("/running.lock")),
      m_address(addressFor(folder))
{
    m_lock.setStaleLockTime(0); // however long it runs
    connect(&m_server, &QLocalServer::newConnection, this,
            [this] { receive(m_server.nextPendingConnection()); });
}

QCoro::Task<bool> RunningProgram::start(QStringList arguments)
{
    do {
        // The other one may be about to listen or about to end.
        for (QDeadlineTimer patience(answerLimit); !patience.hasExpired(); co_await QCoro::sleepFor(100ms)) {
            if (m_lock.tryLock() || m_lock.error() != QLockFile::LockFailedError) {
                listen();
                co_return true;
            }
            const Reply reply = co_await handOver(arguments);
            if (reply == Reply::StaysOpen) co_return false;
            if (reply == Reply::HasEnded)
                patience.setRemainingTime(answerLimit); // its user may have thought about it
            m_lock.removeStaleLockFile(); // what a crash or a power cut left; this fails while its owner runs
        }
        qWarning("Quorvan is running on this data folder already, but does not answer.");
    } while (triesAgain && co_await triesAgain());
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
        if (ForceUpdate::compareVersions(takeVersion(arguments), m_version) == 1) {
            answerNewer(second, arguments);
        } else {
            second->write("received");
            Q_EMIT startedAgain(arguments);
        }
    });
}

QCoro::Task<void> RunningProgram::answerNewer(QPointer<QLocalSocket> newer, QStringList arguments)
{
    if (!newer->waitForDisconnected(0)) { // it loses patience when this program stands still
        newer->write("asking");
        if (co_await giveWay(newer)) co_return;
        if (newer) newer->write("received");
    }
    Q_EMIT startedAgain(arguments); // such as a link that was to be opened
}

QCoro::Task<RunningProgram::Reply> RunningProgram::handOver(QStringList arguments)
{
    const std::unique_ptr<QLocalSocket, QScopedPointerDeleteLater> first(new QLocalSocket);
    first->connectToServer(m_address);
    if (!first->waitForConnected(1000)) co_return Reply::None;
    QDataStream stream(first.get());
    stream << arguments + QStringList(versionMark + m_version);
    const QByteArray reply = co_await qCoro(first.get()).readAll(3s);
    if (reply != "asking") co_return reply.isEmpty() ? Reply::None : Reply::StaysOpen;
    const QByteArray decision = co_await qCoro(first.get()).readAll(); // empty: the connection ended
    co_return decision.isEmpty() ? Reply::HasEnded : Reply::StaysOpen;
}

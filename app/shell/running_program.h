#pragma once
#include <QCoroTask>
#include <QLocalServer>
#include <QLockFile>
#include <chrono>
#include <functional>

class QLocalSocket;

// How long the program that runs may take to answer the next one.
inline std::chrono::milliseconds answerLimit = std::chrono::seconds(10);

// One program for each data folder: two would overwrite each other's files. A newer version takes the place
// of the one that runs.
class RunningProgram : public QObject {
    Q_OBJECT
public:
    RunningProgram(const QString &folder, const QString &version, QObject *parent = nullptr);

    // False: the folder's program is running already, goes on and has got the arguments. This one is to end.
    QCoro::Task<bool> start(QStringList arguments);

    // Ends this program for a newer version that has been started, or tells that it goes on. The object lives
    // as long as the newer one waits.
    std::function<QCoro::Task<bool>(QObject *newer)> giveWay;

    // Tells that the folder's program runs, but doesn't answer. True: it is to be asked once more.
    std::function<QCoro::Task<bool>()> triesAgain;

Q_SIGNALS:
    void startedAgain(const QStringList &arguments);

private:
    enum class Reply { None, StaysOpen, HasEnded };

    void listen();
    void receive(QLocalSocket *second);
    QCoro::Task<void> answerNewer(QPointer<QLocalSocket> newer, QStringList arguments);
    QCoro::Task<Reply> handOver(QStringList arguments);

    QString m_version;
    QLockFile m_lock; // left by a program that crashed, it counts as free
    QString m_address;
    QLocalServer m_server;
};

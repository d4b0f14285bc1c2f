#pragma once
#include <QCoroTask>
#include <QLocalServer>
#include <QLockFile>

// One program for each data folder: two would overwrite each other's files.
class RunningProgram : public QObject {
    Q_OBJECT
public:
    explicit RunningProgram(const QString &folder, QObject *parent = nullptr);

    // False: the folder's program is running already. It has got the arguments, and this one is to end.
    QCoro::Task<bool> start(QStringList arguments);

Q_SIGNALS:
    void startedAgain(const QStringList &arguments);

private:
    void listen();
    void receive(QLocalSocket *second);
    QCoro::Task<bool> handOver(QStringList arguments);

    QLockFile m_lock; // left by a program that crashed, it counts as free
    QString m_address;
    QLocalServer m_server;
};

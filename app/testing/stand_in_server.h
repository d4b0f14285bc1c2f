#pragma once
#include <QProcess>
#include <QTemporaryDir>

// A server of the test's own, with the start data, which every connection of the program goes to. See devserver.
class StandInServer {
public:
    explicit StandInServer(const QStringList &options = {});
    ~StandInServer();

private:
    QTemporaryDir m_folder;
    QProcess m_process;
};

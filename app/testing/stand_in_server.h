#pragma once
#include <QJsonObject>
#include <QProcess>
#include <QTemporaryDir>
#include <QVariantMap>

// A server of the test's own, with the start data, which every connection of the program goes to. See
// devserver.
class StandInServer {
public:
    explicit StandInServer(const QStringList &options = {});
    ~StandInServer();

    // Has it do what section 15 of its contract offers, and gives its answer:
    //
    //     server.control("fail", {{"path", "bills/save"}, {"status", 0}});
    QJsonValue control(const QString &what, QJsonObject order = {});

    // How many requests for this path have arrived since the last "reset".
    int requests(const QString &path);

    // A server that is there and says nothing.
    void pause();
    void resume();

private:
    const QVariantMap m_before;
    QTemporaryDir m_folder;
    QProcess m_process;
};

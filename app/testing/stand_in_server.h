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

    QString settingsFile() const
    {
        return m_folder.filePath(QStringLiteral("client.json"));
    } // of a program of its own

    // Has it do what section 15 of its contract offers, and gives its answer:
    //
    //     server.control("fail", {{"path", "bills/save"}, {"status", 0}});
    QJsonValue control(const QString &what, QJsonObject order = {});

    // The requests for this path since the last "reset": "method", "fields", "files", "headers".
    QList<QJsonObject> received(const QString &path);
    int requests(const QString &path) { return int(received(path).size()); }
    QJsonObject lastReceived(const QString &path); // empty: there was none

    // A server that is there and says nothing.
    void pause();
    void resume();

private:
    const QVariantMap m_before;
    QTemporaryDir m_folder;
    QProcess m_process;
};

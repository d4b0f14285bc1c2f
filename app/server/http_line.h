#pragma once
#include <QCoroTask>
#include <QDateTime>
#include <QNetworkAccessManager>
#include <QTimer>

// A connection to the server, for one request at a time. Qt would share out six by itself, but lets none go
// while it uses any: one that rests meanwhile is closed by the server, and takes the next request with it.
class HttpLine : public QObject {
    Q_OBJECT
public:
    // Waits while all are taken. The last one is kept for changes: a sale never waits for slow reports.
    enum Use { Question, Change };
    static QCoro::Task<HttpLine *> take(Use use);
    void giveBack();
    static bool allRest(); // no request is on its way

    QNetworkAccessManager *client() const { return m_client.get(); }

    void mayRest(std::chrono::milliseconds limit); // from now on, with each answer
    bool isOpen() const;

private:
    HttpLine();

    const std::unique_ptr<QNetworkAccessManager> m_client;
    QTimer m_rest;
    QDateTime m_endOfRest; // timers stand still while the computer sleeps
};

#pragma once
#include "server/http_line.h"
#include <QCoroTask>
#include <QNetworkRequest>
#include <chrono>

// What came over the wire for one request.
struct HttpAnswer {
    int status = 0;        // 0: no answer
    bool bodyLeft = false; // some of the request's body had gone out
    QByteArray contentType;
    QByteArrayList parts; // of the body, as they came: to put a large one together would stop the screen
    QString error;        // why there was no answer
    QString refusal;      // of the server's certificate, as the user is told

    QByteArray body() const { return parts.join(); }
};

// Sends a request exactly once and waits for the answer. Only a GET follows redirects, and only on its own
// origin.
QCoro::Task<HttpAnswer> exchange(HttpLine::Use use, QNetworkRequest request, QByteArray method,
                                 QByteArray body);

// How long to wait for a connection, and then without a byte moved.
inline std::chrono::milliseconds connectLimit = std::chrono::seconds(30);
inline std::chrono::milliseconds silenceLimit = std::chrono::seconds(60);

// How many bytes of a reply are kept. One without an end would fill the memory.
inline qint64 replyLimit = 256 << 20;

// How long a connection may rest before we close it, where the server doesn't say. Most do so after a minute
// or more, and whatever is sent at that moment gets no answer.
inline std::chrono::seconds idleLimit(45);

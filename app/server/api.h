#pragma once
#include "server/form_data.h"
#include "server/reply.h"
#include <QCoroTask>

// The last one changes nothing that a user would miss.
enum class HttpMethod { get, post, put, patch, delete_, postToRead };

// Asks the server. One call, one answer, sent once:
//
//     const Reply reply = co_await Api::request("UPIList Api", HttpMethod::get, path);
//     if (!reply.succeeded()) co_return false;
//     upiIds = reply.list<UpiListDatum>("data");
//
// The label names the call in the log. The path is relative to the server's "api/".
class Api {
public:
    // With `get`, the body becomes the query.
    static QCoro::Task<Reply> request(QString label, HttpMethod method, QString path, QJsonObject body = {});
    static QCoro::Task<Reply> formdatarequest(QString label, HttpMethod method, QString path,
                                              FormData form = {});
};

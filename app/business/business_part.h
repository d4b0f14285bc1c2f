#pragma once
#include "server/api.h"

// What the program holds of the selected business: its parties, its stock, its UPI ids. Whoever derives from
// this is emptied when another business is selected and when the session ends, and loaded again when the
// business is refreshed.
class BusinessPart {
public:
    virtual void clear() = 0;
    virtual QCoro::Task<void> reload(int business); // does nothing: loaded when a screen asks for it

    static void clearAll();
    static QCoro::Task<void> reloadAll(int business);

protected:
    BusinessPart();
    ~BusinessPart();
    Q_DISABLE_COPY_MOVE(BusinessPart)

    // Like those of Api. When another business is selected before the answer has come, it is dropped: the
    // reply has not succeeded, and nothing is to be said. A part that saves something asks Api itself, to
    // tell how it ended.
    static QCoro::Task<Reply> request(QString label, HttpMethod method, QString path, QJsonObject body = {});
    static QCoro::Task<Reply> formdatarequest(QString label, HttpMethod method, QString path,
                                              FormData form = {});
};

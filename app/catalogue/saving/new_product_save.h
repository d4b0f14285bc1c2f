#pragma once
#include "server/form_data.h"
#include "server/reply.h"
#include <QCoroTask>
#include <QSet>

// Saves a new product once. After a try that got no answer, the server is searched for its name: if it is new
// there, it counts as saved.
class NewProductSave : public QObject {
public:
    explicit NewProductSave(QObject *parent) : QObject(parent) {}

    QCoro::Task<Reply> save(QJsonObject fields, FormData withPictures);

private:
    struct Try {
        QJsonObject fields;
        QSet<int> namesakes; // that were there before it
    };
    std::optional<Try> m_unanswered;
};

#pragma once
#include "server/reply.h"
#include "stock/records/stock_list_datum.h"
#include <QCoroTask>
#include <QSet>

// Saves a new product once. After a try that got no answer, the server is searched for its name: if it is new
// there, it counts as saved.
class NewProductSave : public QObject {
public:
    explicit NewProductSave(QObject *parent) : QObject(parent) {}

    QCoro::Task<Reply> save(QJsonObject fields, QStringList pictures);

private:
    struct Try {
        QJsonObject fields;
        QStringList pictures;
        QSet<int> namesakes; // that were there before it
    };
    static QCoro::Task<Reply> complete(StockListDatum product, Try arrived, QJsonObject fields,
                                       QStringList pictures);

    std::optional<Try> m_unanswered;
};

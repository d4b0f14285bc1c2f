#pragma once
#include "server/lists/server_list.h"

struct NumberedRow : Record<NumberedRow> {
    Q_GADGET
    Q_PROPERTY(int number MEMBER id CONSTANT)
public:
    int id = 0;

    void fields(Fields &json) { json.required("id", id); }
    bool operator==(const NumberedRow &) const = default;
};

// A list whose requests the test answers itself, in any order. They are counted from 0; -1 is the newest.
class AnsweredList : public ServerList<NumberedRow, &NumberedRow::id> {
public:
    explicit AnsweredList(ListSource source = {}) : ServerList([this, source] { return completed(source); })
    {
    }
    ~AnsweredList() override
    {
        for (const Answer &request : std::as_const(m_requests))
            request.give();
    }

    void reply(const Reply &reply, int request = -1)
    {
        m_requests.at(request < 0 ? m_requests.size() - 1 : request).give(QVariant::fromValue(reply));
    }
    void fail(int request = -1) { reply(Reply(), request); }
    void answer(const QJsonArray &ids, int request = -1)
    {
        QJsonArray entries;
        for (const QJsonValue &id : ids)
            entries += QJsonObject{{QStringLiteral("id"), id}};
        const QJsonObject body{{QStringLiteral("status"), true}, {QStringLiteral("data"), entries}};
        reply(Reply(Reply::Answered, body), request);
    }

    QList<int> ids() const
    {
        QList<int> ids;
        for (const NumberedRow &row : rows())
            ids += row.id;
        return ids;
    }

    QJsonObject parameters;
    QList<int> pages; // that were asked for

private:
    ListSource completed(ListSource source) const
    {
        source.path = QStringLiteral("numbers");
        source.parameters = parameters;
        return source;
    }

    QCoro::Task<Reply> ask(const ListSource &, int page) override
    {
        const Answer request;
        m_requests += request;
        pages += page;
        co_return (co_await request).value<Reply>();
    }

    QList<Answer> m_requests;
};

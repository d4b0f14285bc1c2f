#pragma once
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/lists/server_list.h"

// Categories as the server hands them out: unlike other lists, in answer to posted JSON.
template <typename Row>
class CategoryList : public ServerList<Row, &Row::id> {
public:
    explicit CategoryList(std::function<ListSource()> source) : ServerList<Row, &Row::id>(std::move(source))
    {
        // Only the server's own words: nobody has asked for the load at the start of a session.
        QObject::connect(this, &ListLoader::answered, [this](const Reply &reply) {
            if (!reply.message().isEmpty()) utils::showToast(this->failure());
        });
    }

private:
    QCoro::Task<Reply> ask(const ListSource &source, int) override
    {
        QJsonObject body = source.parameters;
        body.insert(u"search", QJsonValue::Null);
        body.insert(u"sort", QJsonValue::Null);
        return Api::request(source.label, HttpMethod::postToRead, source.path, body);
    }
};

#pragma once
#include "core/provider.h"
#include "server/lists/server_list.h"

// What a question to the support desk can be about.
struct Topic : Record<Topic> {
    Q_GADGET
    QML_VALUE_TYPE(topic)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString subject MEMBER subject CONSTANT)
public:
    int id = 0;
    std::optional<int> moduleId;
    QString subject;
    std::optional<int> status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("module_id", moduleId);
        json("subject", subject);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
    bool operator==(const Topic &) const = default;
};

class Support;
inline constexpr Provider<Support> support;

// Questions to the support desk.
class Support : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(ListLoader *topics READ topics CONSTANT)
    Q_PROPERTY(bool isTicketSending READ isTicketSending NOTIFY changed)
public:
    QUORVAN_PROVIDED(Support, support)

    QCoro::Task<bool> SupportTopicList() { return m_topics.load(); }
    ServerList<Topic, &Topic::id> *topics() { return &m_topics; }

    // Tells the user how it ended. One at a time: meanwhile another is false at once.
    QCoro::Task<bool> SupportTicket(int business, Topic topic, QString description);
    bool isTicketSending() const { return m_isTicketSending; }

Q_SIGNALS:
    void changed();

private:
    Support();

    ServerList<Topic, &Topic::id> m_topics;
    int m_isTicketSending = 0;
};

#pragma once
#include "core/provider.h"
#include "server/server_list.h"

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

// Questions to the support desk, and the form in which they are written.
class Support : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(ListLoader *topics READ topics CONSTANT)
    Q_PROPERTY(QString subjectController MEMBER subjectController NOTIFY changed)
    Q_PROPERTY(QString descriptionController MEMBER descriptionController NOTIFY changed)
    Q_PROPERTY(bool isTicketSending READ isTicketSending NOTIFY changed)
public:
    QUORVAN_PROVIDED(Support, support)

    QCoro::Task<bool> SupportTopicList() { return m_topics.load(); }
    QCoro::Task<bool> SupportTicket(QString business, QString topic); // both are ids
    Q_INVOKABLE void send(const QString &business, const QString &topic) { SupportTicket(business, topic); }
    Q_INVOKABLE void clearForm();

    ServerList<Topic, &Topic::id> *topics() { return &m_topics; }
    QString subjectController;
    QString descriptionController;
    bool isTicketSending() const { return m_isTicketSending; }

Q_SIGNALS:
    void changed();
    void sent(); // the form can be closed

private:
    Support();

    ServerList<Topic, &Topic::id> m_topics;
    int m_isTicketSending = 0;
};

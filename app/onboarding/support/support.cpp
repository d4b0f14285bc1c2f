#include "onboarding/support/support.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

Support::Support()
    : m_topics({.label = u"getSupportTopicList Api"_s,
                .path = u"support/topics"_s,
                .parameters = {{u"description"_s, QString()}, {u"subject"_s, QString()}},
                .flag = "success",
                .rows = "data/topics"})
{
}

QCoro::Task<bool> Support::SupportTicket(int business, Topic topic, QString description)
{
    if (m_isTicketSending) co_return false;
    const Raised sending(this, &Support::m_isTicketSending, &Support::changed);
    const Reply reply =
        co_await Api::request(u"getSupportTicket Api"_s, HttpMethod::post, u"support/ticket"_s,
                              {{u"description"_s, description},
                               {u"subject"_s, topic.subject},
                               {u"business_id"_s, QString::number(business)},
                               {u"topic"_s, QString::number(topic.id)}});
    Util::showSnackBar(reply.succeeded("success")            ? qsTr("ticketsent")
                       : reply.outcome() == Reply::Uncertain ? qsTr("ticketuncertain")
                                                             : reply.failure());
    co_return reply.succeeded("success");
}

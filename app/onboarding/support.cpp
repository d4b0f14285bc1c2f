#include "onboarding/support.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> Support::SupportTopicList()
{
    const QPointer<Support> self = this;
    const Reply reply =
        co_await Api::request(u"getSupportTopicList Api"_s, HttpMethod::get, u"support/topics"_s,
                              {{u"description"_s, descriptionController}, {u"subject"_s, subjectController}});
    if (!self || !reply.succeeded("success")) co_return false;
    m_topics.replaceRows(reading::value<QList<Topic>>(reply.body()[u"data"][u"topics"]));
    co_return true;
}

QCoro::Task<bool> Support::SupportTicket(QString business, QString topic)
{
    const QPointer<Support> self = this;
    const Raised sending(this, &Support::m_isTicketSending, &Support::changed);
    const Reply reply =
        co_await Api::request(u"getSupportTicket Api"_s, HttpMethod::post, u"support/ticket"_s,
                              {{u"description"_s, descriptionController},
                               {u"subject"_s, subjectController},
                               {u"business_id"_s, business},
                               {u"topic"_s, topic}});
    if (!self) co_return false;
    Util::showSnackBar(reply.succeeded("success") ? qsTr(u"ticketsent"_s) : reply.failure());
    if (reply.succeeded("success")) Q_EMIT sent();
    co_return reply.succeeded("success");
}

void Support::clearForm()
{
    subjectController.clear();
    descriptionController.clear();
    Q_EMIT changed();
}

#include "onboarding/support.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

Support::Support()
    : m_topics([this] {
          return ListSource{
              .label = u"getSupportTopicList Api"_s,
              .path = u"support/topics"_s,
              .parameters = {{u"description"_s, descriptionController}, {u"subject"_s, subjectController}},
              .flag = "success",
              .rows = "data/topics"};
      })
{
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

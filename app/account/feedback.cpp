#include "account/feedback.h"
#include "account/device_info.h"
#include "core/deployment.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> Feedback::Submitreview(QString text, QString rating)
{
    const QPointer<Feedback> self = this;
    m_isSent = false;
    const Raised submitting(this, &Feedback::m_isSubmitting, &Feedback::changed);
    const FormData form{
        {u"description"_s, text},
        {u"rate"_s, rating},
        {u"appVersion"_s, DeviceInfo::appVersion()},
    };
    const Reply reply = co_await Api::formdatarequest(u"submitfeedback Api"_s, HttpMethod::post,
                                                      u"common/submitfeedback"_s, form);
    if (!self) co_return false;
    if (!reply.succeeded()) {
        utils::showToast(reply.failure());
        co_return false;
    }
    m_isSent = true;
    Deployment::open(u"reviewPage"_s);
    co_return true;
}

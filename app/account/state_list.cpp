#include "account/state_list.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> StateList::Statelistlist()
{
    const QPointer<StateList> self = this;
    const Raised loading(this, &StateList::m_isLoading, &StateList::changed);
    const Reply reply = co_await Api::formdatarequest(
        u"Statelistlist Api"_s, HttpMethod::post, u"common/statelistlist"_s, {{u"country_id"_s, u"101"_s}});
    if (!self) co_return false;
    if (reply.succeeded())
        m_states = reply.list<StateListResult>("results");
    else
        Util::showSnackBar(reply.failure());
    co_return reply.succeeded();
}

void StateList::loadOnce()
{
    if (m_states.isEmpty() && !m_isLoading) Statelistlist();
}

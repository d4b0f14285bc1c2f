#include "business/home_provider.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> HomeProvider::getGst_slabs()
{
    const QPointer<HomeProvider> self = this;
    const Raised loading(this, &HomeProvider::m_gstSlabsLoading, &HomeProvider::gstSlabsLoadingChanged);
    const Reply reply = co_await Api::request(u"gst_slabs Api"_s, HttpMethod::get, u"common/gst_slabs"_s);
    if (!self) co_return false;
    if (reply.succeeded())
        m_gstSlabs.replaceRows(reply.list<GstSlab>("results"));
    else
        utils::showToast(reply.message());
    co_return reply.succeeded();
}

#include "business/home_provider.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

HomeProvider::HomeProvider()
    : m_gstSlabs({.label = u"gst_slabs Api"_s, .path = u"common/gst_slabs"_s, .rows = "results"})
{
    m_gstSlabs.loadWhenBack();
    connect(&m_gstSlabs, &ListLoader::answered, [](const Reply &reply) {
        if (!reply.succeeded()) utils::showToast(reply.message());
    });
}

#include "common/common_provider.h"
#include "core/pages.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

void setUpCommon()
{
    Session::onEnd([] { commonProvider->support()->clearForm(); });

    // Pages that are still to be built. A real one of the same name takes the place.
    for (const QString &name : {
             u"InvoiceIntroScreen"_s,
             u"KitchenDisplayScreen"_s,
             u"NewInvoiceDashboard"_s,
             u"RestroTable"_s,
             u"SettingScreen"_s,
         })
        if (Pages::file(name).isEmpty()) Pages::add(name, Pages::file(u"Placeholder"_s));
}

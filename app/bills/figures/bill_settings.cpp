#include "bills/figures/bill_settings.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/at_most.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace std::chrono_literals;

// Without a business there are none to wait for.
static bool haveCome()
{
    return business->id() == 0 ||
           (tillSettings->posSettings()->wasLoaded() && tillSettings->invoiceSettings()->wasLoaded());
}

static QCoro::Task<void> load()
{
    auto invoiceSettings = tillSettings->invoiceSettings()->getinvoiceSettings();
    co_await tillSettings->posSettings()->load();
    co_await invoiceSettings;
}

BillSettings BillSettings::current()
{
    const PosSettings *switches = tillSettings->posSettings();
    return {.showGst = switches->isOn(PosSettings::ShowGst),
            .showTerms = switches->isOn(PosSettings::ShowTerms),
            .invoice = tillSettings->invoiceSettings()->data()};
}

QCoro::Task<bool> BillSettings::areKnown()
{
    if (haveCome()) co_return true;
    const Loading loading = dialogs::showLoading();
    co_return co_await refresh();
}

QCoro::Task<bool> BillSettings::refresh()
{
    const int asked = business->id();
    if (haveCome())
        co_await atMost(2s, load());
    else
        co_await load();
    co_return haveCome() && business->id() == asked;
}

QString BillSettings::failure()
{
    if (haveCome()) return {};
    const QString why = tillSettings->posSettings()->failure();
    return qsTr("billsettingsmissing",
                {{"why", why.isEmpty() ? tillSettings->invoiceSettings()->failure() : why}})
        .trimmed();
}

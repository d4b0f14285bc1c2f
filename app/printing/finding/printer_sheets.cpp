#include "printing/finding/printer_sheets.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "printing/jobs/printer_checks.h"
#include "printing/printers/saved_printers_store.h"
#include "server/session.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

std::optional<SavedPrinter> printerIn(const QVariant &answer)
{
    if (answer.metaType() != QMetaType::fromType<SavedPrinter>()) return std::nullopt;
    return answer.value<SavedPrinter>();
}

static QCoro::Task<std::optional<SavedPrinter>> showKOTWifiDialog()
{
    std::optional<SavedPrinter> typed = printerIn(co_await Util::showAdaptiveSheet(u"KotAddressSheet"_s));
    if (!typed) co_return std::nullopt;
    const int session = Session::number();
    const Loading loading = dialogs::showLoading();
    const bool answers = co_await printerChecks::answersOnNetwork(typed->ip, 4s);
    if (session != Session::number()) co_return std::nullopt;
    if (answers) co_return typed;
    Util::showSnackBar(qsTr("kotprinterunreached", {{"ip", typed->ip}}));
    co_return std::nullopt;
}

QCoro::Task<bool> showKOTChoosePrinterTypeSheet()
{
    const QString type = (co_await Util::showAdaptiveSheet(u"KotPrinterTypeSheet"_s)).toString();
    if (type != printerType::wifi && type != printerType::usb) co_return false;

    const QVariant answer = co_await Util::showAdaptiveSheet(
        type == printerType::usb ? u"UsbPickerSheet"_s : u"KotWifiScanSheet"_s);
    std::optional<SavedPrinter> chosen = printerIn(answer);
    if (answer == u"manual"_s) chosen = co_await showKOTWifiDialog();
    if (chosen) savedPrintersStore->upsert(*chosen);
    co_return chosen.has_value();
}

#include "cart/scanning/waiting_scans.h"
#include "cart/scanning/bill_scanner.h"
#include "cart/scanning/what_is_on_top.h"
#include "cart/sheets/batch_picker.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"
#include "scanner/refused_scan.h"
#include "scanner/scan_takers.h"
#include "stock/finding/stock_codes.h"
#include <QScopedValueRollback>

using namespace Qt::StringLiterals;

static constexpr auto once = Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection);

void WaitingScans::add(BillDraft *saved, const QString &code)
{
    m_codes += code;
    if (!m_isSaving) awaitSave(saved);
}

bool WaitingScans::queue(const QString &code)
{
    if (m_codes.isEmpty() || m_isGiving || topSheet()) return false;
    m_codes += code;
    return true;
}

QCoro::Task<void> WaitingScans::awaitSave(BillDraft *saved)
{
    const Answer isSaved;
    const auto end = [isSaved] { isSaved.give(); };
    connect(
        saved, &BillDraft::cleared, this, [isSaved] { isSaved.give(true); }, Qt::SingleShotConnection);
    connect(saved, &BillDraft::lockedChanged, this, end, Qt::SingleShotConnection);
    connect(saved, &QObject::destroyed, this, end);
    m_isSaving = true;
    const QPointer self = this;
    const bool isNextSale = (co_await isSaved).toBool();
    if (!self) co_return;
    m_isSaving = false;
    isNextSale ? giveNext() : refuseAll();
}

// A serial number that its sheet waits for, or what ends a sheet of batches that has its number.
static bool isAskedFor(const QString &code)
{
    const BillScanner *scanner = BillScanner::onTop();
    if (const BatchPicker *picker = scanner ? BatchPicker::addingTo(scanner->draft()) : nullptr)
        return picker->hasChosen();
    return scanner && productOfSerialSheet(scanner->draft()) &&
           !stockCodes->find(code, CodeMatching::Forgiving);
}

void WaitingScans::giveNext()
{
    if (m_codes.isEmpty() || m_isSaving) return;
    if (topSheet() && !isAskedFor(m_codes.first())) { // the last one has to be asked about
        connect(openDialogs->sheets(), &QAbstractItemModel::rowsRemoved, this, &WaitingScans::giveNext, once);
        return;
    }
    const QScopedValueRollback giving(m_isGiving, true);
    ScanTakers::give(m_codes.takeFirst());
    // The one that begins the sale comes on it with the next turn of the event loop.
    QMetaObject::invokeMethod(this, &WaitingScans::giveNext, Qt::QueuedConnection);
}

void WaitingScans::refuseAll()
{
    QStringList names;
    for (const QString &code : std::exchange(m_codes, {}))
        names += scannedThing(code);
    if (names.isEmpty()) return;
    names.removeDuplicates();
    utils::showWarning(qsTr("scansofnextbill", {{u"names"_s, names.join(u", "_s)}}));
}

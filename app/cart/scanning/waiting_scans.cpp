#include "cart/scanning/waiting_scans.h"
#include "cart/scanning/bill_scanner.h"
#include "cart/scanning/what_is_on_top.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"
#include "scanner/focused_text_field.h"
#include "scanner/refused_scan.h"
#include "scanner/scan_takers.h"
#include "stock/finding/stock_codes.h"
#include <QGuiApplication>
#include <QQuickItem>
#include <QScopedValueRollback>
#include <QWindow>

using namespace Qt::StringLiterals;

static constexpr auto once = Qt::ConnectionType(Qt::QueuedConnection | Qt::SingleShotConnection);

// Where a number right after a code is how many. Null: the keyboard is elsewhere.
static QQuickItem *countField()
{
    QQuickItem *field = focusedTextField();
    const OpenPage *page = field ? ThisPage::of(field) : nullptr;
    return page && (page->name() == u"InvoiceProductList" || page->name() == u"ItemBatchNo") ? field
                                                                                             : nullptr;
}

void WaitingScans::add(BillDraft *saved, const QString &code)
{
    m_scans += {code, {}};
    if (QWindow *window = QGuiApplication::focusWindow()) window->installEventFilter(this);
    if (!m_isSaving) awaitSave(saved);
}

bool WaitingScans::queue(const QString &code)
{
    if (m_scans.isEmpty() || m_isGiving || topSheet()) return false;
    m_scans += {code, {}};
    return true;
}

bool WaitingScans::eventFilter(QObject *, QEvent *event)
{
    const bool isForOther = topSheet() || (focusedTextField() && !countField());
    if (event->type() != QEvent::KeyPress || m_scans.isEmpty() || isForOther) return false;
    const auto &key = static_cast<const QKeyEvent &>(*event);
    QString &typed = m_scans.last().typed;
    if (key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter)
        typed += u'\r';
    else if (key.key() == Qt::Key_Backspace)
        typed.chop(1);
    else if (!key.text().isEmpty() && key.text().front().isDigit())
        typed += key.text();
    else
        return false;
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

// A serial number that its sheet waits for, not the next product.
static bool isAskedFor(const QString &code)
{
    const BillScanner *scanner = BillScanner::onTop();
    return scanner && productOfSerialSheet(scanner->draft()) &&
           !stockCodes->find(code, CodeMatching::Forgiving);
}

void WaitingScans::giveNext()
{
    if (m_scans.isEmpty() || m_isSaving) return;
    if (topSheet() && !isAskedFor(m_scans.first().code)) { // the last one has to be asked about
        connect(openDialogs->sheets(), &QAbstractItemModel::rowsRemoved, this, &WaitingScans::giveNext, once);
        return;
    }
    const QScopedValueRollback giving(m_isGiving, true);
    ScanTakers::give(m_scans.first().code);
    // The one that begins the sale comes on it with the next turn of the event loop.
    QMetaObject::invokeMethod(this, &WaitingScans::giveTyped, Qt::QueuedConnection);
}

void WaitingScans::giveTyped()
{
    if (m_scans.isEmpty()) return;
    const bool isSheetComing = topSheet() && topSheet()->name() == u"ItemBatchNo" && !countField();
    if (isSheetComing && !m_scans.first().typed.isEmpty()) {
        connect(qGuiApp, &QGuiApplication::focusObjectChanged, this, &WaitingScans::giveTyped, once);
        return;
    }
    // To the field: on the way through the window they would look like a scanner's.
    for (const QChar character : m_scans.takeFirst().typed) {
        QKeyEvent key(QEvent::KeyPress, character == u'\r' ? Qt::Key_Return : 0, {}, character);
        if (QQuickItem *field = countField()) QCoreApplication::sendEvent(field, &key);
    }
    giveNext();
}

void WaitingScans::refuseAll()
{
    QStringList names;
    for (const Scan &scan : std::exchange(m_scans, {}))
        names += scannedThing(scan.code);
    if (names.isEmpty()) return;
    names.removeDuplicates();
    utils::showWarning(qsTr("scansofnextbill", {{u"names"_s, names.join(u", "_s)}}));
}

#include "cart/scanning/late_hand.h"
#include "business/new_sale.h"
#include "cart/draft/bill_draft.h"
#include "cart/scanning/bill_scanner.h"
#include "components/pickers/open_list.h"
#include "core/pages/this_page.h"
#include "dialogs/top_sheet.h"
#include "navigation/focused_text_field.h"
#include "navigation/repeated_keys.h"
#include "scanner/scan_takers.h"
#include <QGuiApplication>
#include <QQuickWindow>
#include <QScopedValueRollback>

using namespace Qt::StringLiterals;

static constexpr int mostLooks = 100;

// Where a number right after a code is how many came: the keyboard is in the picker's search, on the button
// for more items, or in the sheet of batches.
static bool isAtCount()
{
    const QObject *holder = QGuiApplication::focusObject();
    const OpenPage *page = focusedTextField() ? ThisPage::of(holder) : nullptr;
    return page ? page->name() == u"InvoiceProductList" || page->name() == u"ItemBatchNo"
                : holder && holder->property("takesCount").toBool();
}

bool LateHand::isReadyFor(const HandDeed &deed)
{
    const bool needsKeyboard =
        deed.key ? !deed.isKey(Qt::Key_F2) : m_opens && !topSheet() && BillScanner::onTop();
    if (needsKeyboard && !isKeyboardThere() && ++m_looks < mostLooks) return false;
    m_looks = 0;
    return true;
}

bool LateHand::awaitsSale()
{
    m_isBeginning = m_isBeginning && !topSheet() && !isAtCount() && ++m_looks < mostLooks;
    if (!m_isBeginning) m_looks = 0;
    return m_isBeginning;
}

bool LateHand::isKeyboardThere() const
{
    auto *holder = qobject_cast<QQuickItem *>(QGuiApplication::focusObject());
    if (!holder) return false;
    const OpenPage *sheet = topSheet();
    if (sheet && ThisPage::of(holder) != sheet && !isListOpen(holder->window())) return false;
    return !m_opens || (sheet ? takesText(holder) : isAtCount());
}

void LateHand::act(const HandDeed &deed)
{
    const QScopedValueRollback acting(m_isActing, true);
    m_opens = !deed.code.isEmpty() || deed.isKey(Qt::Key_F2);
    m_hasEnded = deed.isKey(Qt::Key_F9);
    m_isBeginning = m_opens && deed.key && !BillScanner::onTop();
    if (deed.click)
        click(*deed.click);
    else if (!deed.key)
        ScanTakers::give(deed.code);
    else if (m_isBeginning)
        beginSale();
    else
        press(*deed.key);
}

// No filter of second strokes judges a key without a scan code once more.
void LateHand::press(const QKeyEvent &key)
{
    QWindow *window = QGuiApplication::focusWindow();
    if (!window) return;
    const QScopedValueRollback handingOn(handsOnHeldKeys, true);
    for (const QEvent::Type type : {QEvent::KeyPress, QEvent::KeyRelease}) {
        QKeyEvent again(type, key.key(), key.modifiers(), key.text(), key.isAutoRepeat());
        QCoreApplication::sendEvent(window, &again);
    }
}

void LateHand::click(const HandDeed::Click &click)
{
    QWindow *window = QGuiApplication::focusWindow();
    if (!window) return;
    const QPointF place = click.place();
    const QScopedValueRollback handingOn(handsOnHeldKeys, true);
    for (const QEvent::Type type : {QEvent::MouseButtonPress, QEvent::MouseButtonRelease}) {
        const Qt::MouseButtons pressed = type == QEvent::MouseButtonPress ? click.button : Qt::NoButton;
        QMouseEvent again(type, place, window->mapToGlobal(place), click.button, pressed, {});
        QCoreApplication::sendEvent(window, &again);
    }
}

bool LateHand::hasSavedNothing()
{
    const BillScanner *scanner = BillScanner::onTop();
    return std::exchange(m_hasEnded, false) && scanner && !scanner->draft()->billItems().isEmpty();
}

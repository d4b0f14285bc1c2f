#include "cart/scanning/loose_scans.h"
#include "bills/just_saved_bill.h"
#include "business/new_sale.h"
#include "cart/scanning/bill_scanner.h"
#include "components/pickers/open_list.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "scanner/refused_scan.h"
#include <QQuickWindow>

using namespace Qt::StringLiterals;

LooseScans::LooseScans(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &QQuickItem::windowChanged, &m_hand, &HandScanner::listenIn);
    connect(&m_hand, &HandScanner::scanned, this, &LooseScans::take);
}

bool LooseScans::areLoose() const
{
    const QQuickItem *focused = window()->activeFocusItem();
    const bool isTextField = focused && focused->flags().testFlag(ItemAcceptsInputMethod);
    return (!isTextField || isListOpen(window())) && !m_hand.isForAnother();
}

void LooseScans::take(const QString &code)
{
    const bool isAfterABill = isJustSavedBillOnTop();
    const bool isAmidAProduct = panelNavProvider->holds(u"PeekBottomSheet"_s) && !isAfterABill;
    if (isPageCovered(window()) || isAmidAProduct) return refuseScan(code);

    const bool isCovered = rootNavigator->stack().size() > 1;
    const bool isAmidABill = BillScanner::isAnyOpen() && !isAfterABill;
    if (isCovered || isAmidABill || !beginSale())
        return utils::showWarning(qsTr("scanwithoutbill", {{u"code"_s, code}}));

    // The page gets the keyboard before a sheet for this product does.
    if (BillScanner *scanner = BillScanner::onTop())
        QMetaObject::invokeMethod(
            scanner, [=] { scanner->handleScannedCode(code, BillScanner::Source::Hand); },
            Qt::QueuedConnection);
}

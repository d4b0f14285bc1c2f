#include "cart/scanning/loose_scans.h"
#include "bills/just_saved_bill.h"
#include "business/new_sale.h"
#include "cart/scanning/bill_scanner.h"
#include "cart/scanning/what_is_on_top.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include <QQuickWindow>

LooseScans::LooseScans(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &QQuickItem::windowChanged, &m_hand, &HandScanner::listenIn);
    connect(&m_hand, &HandScanner::scanned, this, &LooseScans::take);
}

bool LooseScans::areLoose() const
{
    const QQuickItem *focused = window()->activeFocusItem();
    const bool isTextField = focused && focused->flags().testFlag(ItemAcceptsInputMethod);
    return !isTextField && !BillScanner::onTop();
}

void LooseScans::take(const QString &code)
{
    const QVariantMap which{{QStringLiteral("code"), code}};
    if (topSheet() || openDialogs->waiting()) return utils::showWarning(qsTr("scanundersheet", which));

    const bool isCovered = rootNavigator->stack().size() > 1;
    const bool isAmidABill = BillScanner::isAnyOpen() && !isJustSavedBillOnTop();
    if (isCovered || isAmidABill || !beginSale()) return utils::showWarning(qsTr("scanwithoutbill", which));

    // The page gets the keyboard before a sheet for this product does.
    if (BillScanner *scanner = BillScanner::onTop())
        QMetaObject::invokeMethod(
            scanner, [=] { scanner->handleScannedCode(code, BillScanner::Source::Hand); },
            Qt::QueuedConnection);
}

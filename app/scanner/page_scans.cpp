#include "scanner/page_scans.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"
#include "navigation/newest_page.h"
#include "scanner/refused_scan.h"
#include <QQuickWindow>

PageScans::PageScans(QQuickItem *parent) : QQuickItem(parent)
{
    connect(&m_hand, &HandScanner::scanned, this, &PageScans::take);
}

void PageScans::componentComplete()
{
    QQuickItem::componentComplete();
    m_hand.listenIn(window());
    connect(this, &QQuickItem::windowChanged, &m_hand, &HandScanner::listenIn);
}

bool PageScans::isWanted() const
{
    const QQuickItem *focused = window()->activeFocusItem();
    const bool isTextField = focused && focused->flags().testFlag(ItemAcceptsInputMethod);
    const bool isBeside = isTextField && !topSheet() && ThisPage::of(focused) != ThisPage::of(this);
    return isOnNewestPage(this) && !isBeside;
}

void PageScans::take(const QString &code)
{
    if (isPageCovered(window())) return refuseScan(code);
    if (!isEnabled()) return utils::showWarning(qsTr("scantoosoon", {{QStringLiteral("code"), code}}));
    Q_EMIT scanned(code.trimmed());
}

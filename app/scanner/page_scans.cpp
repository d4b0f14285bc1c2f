#include "scanner/page_scans.h"
#include "navigation/newest_page.h"
#include "scanner/refused_scan.h"

PageScans::PageScans(QQuickItem *parent) : QQuickItem(parent), m_hand([this] { return isOnNewestPage(this); })
{
    connect(&m_hand, &HandScanner::scanned, this, &PageScans::take);
}

void PageScans::componentComplete()
{
    QQuickItem::componentComplete();
    m_hand.listenIn(window());
    connect(this, &QQuickItem::windowChanged, &m_hand, &HandScanner::listenIn);
}

void PageScans::take(const QString &code)
{
    if (isEnabled() && !isPageCovered(window()))
        Q_EMIT scanned(code.trimmed());
    else
        refuseScan(code);
}

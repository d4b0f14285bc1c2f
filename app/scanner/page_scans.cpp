#include "scanner/page_scans.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "navigation/newest_page.h"

static QList<PageScans *> all;

PageScans::PageScans(QQuickItem *parent) : QQuickItem(parent)
{
    all.append(this);
}

PageScans::~PageScans()
{
    all.removeOne(this);
}

static PageScans *firstOf(const std::function<bool(const PageScans *)> &isIt)
{
    const auto found = std::ranges::find_if(all, isIt);
    return found == all.end() ? nullptr : *found;
}

PageScans *PageScans::at(const QQuickItem *textField)
{
    const OpenPage *page = ThisPage::of(textField);
    return firstOf([=](const PageScans *scans) { return scans->isVisible() && ThisPage::of(scans) == page; });
}

PageScans *PageScans::onNewestPage()
{
    return firstOf(isOnNewestPage);
}

void PageScans::take(const QString &code)
{
    if (isEnabled())
        Q_EMIT scanned(code);
    else
        utils::showWarning(qsTr("scantoosoon", {{QStringLiteral("code"), code}}));
}

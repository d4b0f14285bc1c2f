#include "navigation/page_stack.h"
#include "core/clock.h"
#include "core/pages.h"
#include <QLoggingCategory>
#include <algorithm>

Q_LOGGING_CATEGORY(navigation, "quorvan.navigation")

static constexpr qint64 doubleClick = 600;

PageStack::PageStack(QObject *parent) : QObject(parent), m_live(new ObjectList("page", this)) {}

bool PageStack::holds(const QString &name) const
{
    return std::any_of(m_stack.begin(), m_stack.end(), [&](PanelPage *page) { return page->name() == name; });
}

Answer PageStack::push(const QString &name, const QVariantMap &properties)
{
    const qint64 now = Clock::now();
    const bool again = name == m_lastPushed && now - m_lastPushedAt < doubleClick;
    if (again || Pages::file(name).isEmpty()) {
        if (!again) qCWarning(navigation) << "no such page:" << name;
        const Answer nothing;
        nothing.give();
        return nothing;
    }
    m_lastPushed = name;
    m_lastPushedAt = now;
    PanelPage *page = open(name, properties, PanelPage::Stacked);
    m_stack.append(page);
    Q_EMIT changed();
    return page->answer;
}

void PageStack::pop(const QVariant &result)
{
    if (m_stack.isEmpty()) return;
    m_lastPushed.clear();
    close(m_stack.takeLast(), result);
    Q_EMIT changed();
}

void PageStack::popUntil(const QString &name)
{
    while (canPop() && current()->name() != name)
        close(m_stack.takeLast());
    m_lastPushed.clear();
    Q_EMIT changed();
}

void PageStack::reset()
{
    closeStack();
    Q_EMIT changed();
}

PanelPage *PageStack::open(const QString &name, const QVariantMap &properties, PanelPage::Layer layer)
{
    auto *page = new PanelPage(name, properties, layer, this);
    m_live->append(page);
    return page;
}

void PageStack::close(PanelPage *page, const QVariant &result)
{
    if (page->masterCompanion) close(page->masterCompanion);
    m_live->take(page);
    page->close(result);
}

void PageStack::closeStack()
{
    while (canPop())
        close(m_stack.takeLast());
    m_lastPushed.clear();
}

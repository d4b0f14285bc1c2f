#include "navigation/page_stack.h"
#include "core/clock.h"
#include "core/pages/pages.h"
#include <QLoggingCategory>
#include <algorithm>

Q_LOGGING_CATEGORY(navigation, "quorvan.navigation")

static constexpr qint64 doubleClick = 600;

// Each click makes its functions anew, so they tell nothing.
static QVariantMap withoutFunctions(QVariantMap properties)
{
    properties.removeIf(
        [](QVariantMap::iterator property) { return property->value<QJSValue>().isCallable(); });
    return properties;
}

PageStack::PageStack(QObject *parent) : QObject(parent), m_live(new ObjectList("page", this)) {}

bool PageStack::holds(const QString &name) const
{
    return std::any_of(m_stack.begin(), m_stack.end(), [&](PanelPage *page) { return page->name() == name; });
}

bool PageStack::isDoubleClick(const QString &name, const QVariantMap &properties) const
{
    return m_lastPushed && m_lastPushed->isOpen() && Clock::now() - m_lastPushedAt < doubleClick &&
           m_lastPushed->name() == name &&
           withoutFunctions(m_lastPushed->properties()) == withoutFunctions(properties);
}

Answer PageStack::push(const QString &name, const QVariantMap &properties)
{
    const bool exists = !Pages::file(name).isEmpty();
    if (!exists) qCWarning(navigation) << "no such page:" << name;
    if (!exists || isDoubleClick(name, properties)) {
        const Answer nothing;
        nothing.give();
        return nothing;
    }
    auto *page = new PanelPage(name, properties, nextLayer(), this);
    m_stack.append(page);
    show(page);
    m_lastPushed = page; // rather than one that it has opened meanwhile
    m_lastPushedAt = Clock::now();
    return page->answer;
}

void PageStack::pop(const QVariant &result)
{
    if (canPop()) current()->close(result);
}

void PageStack::popUntil(const QString &name)
{
    while (canPop() && current()->name() != name)
        m_stack.takeLast()->close();
    Q_EMIT changed();
}

void PageStack::reset()
{
    closeStack();
    Q_EMIT changed();
}

void PageStack::show(PanelPage *page)
{
    connect(page, &OpenPage::closed, this, [this, page] { forget(page); });
    Q_EMIT changed();
    page->showIn(m_live);
}

void PageStack::forget(PanelPage *page)
{
    if (m_stack.removeOne(page)) Q_EMIT changed();
}

void PageStack::closeStack()
{
    while (canPop())
        m_stack.takeLast()->close();
}

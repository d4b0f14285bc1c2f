#include "navigation/panel_page.h"
#include "core/pages.h"
#include <QMultiHash>

static QMultiHash<QString, std::function<void()>> &closingWork()
{
    static QMultiHash<QString, std::function<void()>> work;
    return work;
}

PanelPage::PanelPage(const QString &name, const QVariantMap &properties, Layer layer, QObject *parent)
    : QObject(parent),
      m_name(name),
      m_properties(properties),
      m_layer(layer)
{
}

QUrl PanelPage::file() const
{
    return Pages::file(m_name);
}

void PanelPage::onClosed(const QString &name, std::function<void()> work)
{
    closingWork().insert(name, std::move(work));
}

void PanelPage::close(const QVariant &result)
{
    answer.give(result);
    for (const auto &work : closingWork().values(m_name))
        work();
    deleteLater();
}

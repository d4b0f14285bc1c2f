#include "navigation/panel_page.h"
#include <QMultiHash>

static QMultiHash<QString, std::function<void()>> &closingWork()
{
    static QMultiHash<QString, std::function<void()>> work;
    return work;
}

PanelPage::PanelPage(const QString &name, const QVariantMap &properties, Layer layer, QObject *parent)
    : OpenPage(name, properties, parent),
      m_layer(layer)
{
}

void PanelPage::onClosed(const QString &name, std::function<void()> work)
{
    closingWork().insert(name, std::move(work));
}

void PanelPage::close(const QVariant &result)
{
    if (!isOpen() || m_layer == Home) return;
    OpenPage::close(result);
    for (const auto &work : closingWork().values(name()))
        work();
}

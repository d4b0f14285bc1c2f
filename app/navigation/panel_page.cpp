#include "navigation/panel_page.h"
#include <QMultiHash>

using Work = std::function<void(const QVariant &result)>;

static QMultiHash<QString, Work> &closingWork()
{
    static QMultiHash<QString, Work> work;
    return work;
}

PanelPage::PanelPage(const QString &name, const QVariantMap &properties, Layer layer, QObject *parent)
    : OpenPage(name, properties, parent),
      m_layer(layer)
{
}

void PanelPage::onClosed(const QString &name, Work work)
{
    closingWork().insert(name, std::move(work));
}

void PanelPage::close(const QVariant &result)
{
    if (!isOpen() || m_layer == Home) return;
    OpenPage::close(result);
    for (const auto &work : closingWork().values(name()))
        work(result);
}

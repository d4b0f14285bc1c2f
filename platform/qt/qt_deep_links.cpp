#include "platform/qt/qt_deep_links.h"
#include <QCoreApplication>

static QUrl linkAmong(const QStringList &arguments)
{
    for (const QString &argument : arguments) {
        const QUrl link(argument, QUrl::StrictMode);
        if (link.isValid() && !link.scheme().isEmpty() && !link.host().isEmpty()) return link;
    }
    return {};
}

QUrl QtDeepLinks::initialLink() const
{
    return m_latest.isEmpty() ? linkAmong(QCoreApplication::arguments().mid(1)) : m_latest;
}

bool QtDeepLinks::startedAgain(const QStringList &arguments)
{
    const QUrl link = linkAmong(arguments);
    if (link.isEmpty()) return false;
    m_latest = link;
    Q_EMIT linkReceived(link);
    return true;
}

#include "shell/notifications/desktop_notifier.h"
#include "core/assets.h"
#include "core/deployment.h"
#include "core/provider.h"
#include "platform/platform_services.h"
#include "shell/desktop_shell.h"

using namespace Qt::StringLiterals;

static constexpr Provider<DesktopNotifier> desktopNotifier;

DesktopNotifier &DesktopNotifier::instance()
{
    return appContainer.read(desktopNotifier);
}

void DesktopNotifier::init()
{
    Notifications *notifications = platformServices().notifications.get();
    if (m_initialised || !notifications) return;
    m_initialised =
        notifications->initialise({.applicationName = u"Quorvan"_s,
                                   .applicationId = Deployment::text(u"notificationApplicationId"_s),
                                   .iconFile = Assets::path(u"app_icon.ico"_s),
                                   .activatorGuid = Deployment::text(u"notificationActivatorGuid"_s)});
    if (m_initialised) connect(notifications, &Notifications::clicked, this, &DesktopNotifier::onClick);
}

void DesktopNotifier::onClick(const QString &payload)
{
    DesktopShell::instance().showWindow();
    Q_EMIT selectNotificationStream(payload);
}

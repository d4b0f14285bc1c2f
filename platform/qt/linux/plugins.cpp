/*
 * Fills the shared set of services with the Linux implementations, one registration function for
 * each group. The registrar argument is unused here, since everything goes into
 * platformServices().
 */
#include "host/plugins.h"
#include "platform/platform_services.h"
#include "platform/qt/linux/bluez_link.h"
#include "platform/qt/linux/freedesktop_notifications.h"
#include "platform/qt/linux/loaded_web_views.h"
#include "platform/qt/loaded_multimedia.h"
#include "platform/qt/qt_link_opener.h"
#include <QDir>

void registerBluetoothPrinting(PluginRegistrar &)
{
    platformServices().bluetoothLink = std::make_unique<BluezLink>();
}

void registerLinkOpener(PluginRegistrar &)
{
    platformServices().linkOpener = std::make_unique<QtLinkOpener>();
    platformServices().webViews = std::make_unique<LoadedWebViews>();
}

static bool hasVideoDevice()
{
    // Device nodes are neither plain files nor folders, so without the System filter the list
    // would stay empty even with /dev/video0 there.
    return !QDir(QStringLiteral("/dev")).entryList({QStringLiteral("video*")}, QDir::System).isEmpty();
}

void registerMediaProcessing(PluginRegistrar &)
{
    // The function is handed over, not its answer.
    platformServices().multimedia = std::make_unique<LoadedMultimedia>(hasVideoDevice);
}

void registerSystemTray(PluginRegistrar &)
{
    auto tray = std::make_unique<QtSystemTray>();
    // The plain pointer stays valid after the move below, which changes the tray's owner but not
    // its place in memory.
    platformServices().notifications = std::make_unique<FreedesktopNotifications>(tray.get());
    platformServices().systemTray = std::move(tray);
}

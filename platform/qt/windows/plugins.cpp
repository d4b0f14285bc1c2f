#include "host/plugins.h"
#include "platform/platform_services.h"
#include "platform/qt/loaded_multimedia.h"
#include "platform/qt/qt_link_opener.h"
#include "platform/qt/tray_notifications.h"

// Qt finds no paired printers here: the service stays null.
void registerBluetoothPrinting(PluginRegistrar &) {}

// Qt for MinGW has no web view: pages open in the browser.
void registerLinkOpener(PluginRegistrar &)
{
    platformServices().linkOpener = std::make_unique<QtLinkOpener>();
}

void registerMediaProcessing(PluginRegistrar &)
{
    platformServices().multimedia = std::make_unique<LoadedMultimedia>();
}

void registerSystemTray(PluginRegistrar &)
{
    auto tray = std::make_unique<QtSystemTray>();
    platformServices().notifications = std::make_unique<TrayNotifications>(tray.get());
    platformServices().systemTray = std::move(tray);
}

#include "host/plugins.h"
#include "platform/platform_services.h"
#include "platform/qt/plugin_registrar.h"

void registerWindowControl(PluginRegistrar &registrar)
{
    platformServices().windowControl = std::move(registrar.windowControl);
}

// Not available here: their service stays null.
void registerDeepLinks(PluginRegistrar &) {}
void registerCloudDatabase(PluginRegistrar &) {}
void registerConnectivity(PluginRegistrar &) {}
void registerMediaProcessing(PluginRegistrar &) {}
void registerFileDialogs(PluginRegistrar &) {}
void registerCloudCore(PluginRegistrar &) {}
void registerDocumentScanning(PluginRegistrar &) {}
void registerSerialPorts(PluginRegistrar &) {}
void registerSecureStorage(PluginRegistrar &) {}
void registerGeolocation(PluginRegistrar &) {}
void registerPermissions(PluginRegistrar &) {}
void registerBluetoothPrinting(PluginRegistrar &) {}
void registerDocumentPrinting(PluginRegistrar &) {}
void registerScreenInformation(PluginRegistrar &) {}
void registerSharing(PluginRegistrar &) {}
void registerPdfViewing(PluginRegistrar &) {}
void registerSystemTray(PluginRegistrar &) {}
void registerLinkOpener(PluginRegistrar &) {}

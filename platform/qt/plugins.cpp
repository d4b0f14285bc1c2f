#include "host/plugins.h"
#include "platform/platform_services.h"
#include "platform/qt/loaded_geolocation.h"
#include "platform/qt/plugin_registrar.h"
#include "platform/qt/printing/loaded_print_dialog.h"
#include "platform/qt/printing/own_scan_addresses.h"
#include "platform/qt/printing/qt_network_printers.h"
#include "platform/qt/printing/watched_spooler.h"
#include "platform/qt/qt_connectivity.h"
#include "platform/qt/qt_deep_links.h"
#include "platform/qt/qt_file_dialogs.h"
#include "platform/qt/qt_secure_storage.h"

void registerDeepLinks(PluginRegistrar &)
{
    platformServices().deepLinks = std::make_unique<QtDeepLinks>();
}

void registerConnectivity(PluginRegistrar &)
{
    platformServices().connectivity = std::make_unique<QtConnectivity>();
}

void registerFileDialogs(PluginRegistrar &registrar)
{
    platformServices().fileDialogs = std::make_unique<QtFileDialogs>(registrar.view);
}

void registerSecureStorage(PluginRegistrar &)
{
    platformServices().secureStorage = std::make_unique<QtSecureStorage>();
}

void registerDocumentPrinting(PluginRegistrar &registrar)
{
    platformServices().networkPrinters = std::make_unique<QtNetworkPrinters>();
    platformServices().printDialog = std::make_unique<LoadedPrintDialog>(registrar.view);
    platformServices().scanAddresses = std::make_unique<OwnScanAddresses>();
    platformServices().spooler = std::make_unique<WatchedSpooler>();
}

void registerGeolocation(PluginRegistrar &)
{
    platformServices().geolocation = std::make_unique<LoadedGeolocation>();
}

void registerWindowControl(PluginRegistrar &registrar)
{
    platformServices().windowControl = std::move(registrar.windowControl);
}

// Not available here: their service stays null.
void registerCloudDatabase(PluginRegistrar &) {}
void registerCloudCore(PluginRegistrar &) {}
void registerDocumentScanning(PluginRegistrar &) {}
void registerSerialPorts(PluginRegistrar &) {}
void registerPermissions(PluginRegistrar &) {}
void registerScreenInformation(PluginRegistrar &) {}
void registerSharing(PluginRegistrar &) {}
void registerPdfViewing(PluginRegistrar &) {}

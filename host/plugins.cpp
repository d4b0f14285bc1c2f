/*
 * Holds a table of plugin names and registration functions and walks it on each call, asking the
 * engine for a registrar under each name and passing that to the matching function.
 */
#include "host/plugins.h"
#include "host/engine.h"

struct Plugin {
    const char *name;
    void (*registerWith)(PluginRegistrar &);
};

// The order here is the order of registration, which testProgram() compares line by line. A new
// plugin also needs a line there and a function in the recording engine.
static constexpr Plugin plugins[] = {
    {"deep_links", registerDeepLinks},
    {"cloud_database", registerCloudDatabase},
    {"connectivity", registerConnectivity},
    {"media_processing", registerMediaProcessing},
    {"file_dialogs", registerFileDialogs},
    {"cloud_core", registerCloudCore},
    {"document_scanning", registerDocumentScanning},
    {"serial_ports", registerSerialPorts},
    {"secure_storage", registerSecureStorage},
    {"geolocation", registerGeolocation},
    {"permissions", registerPermissions},
    {"bluetooth_printing", registerBluetoothPrinting},
    {"document_printing", registerDocumentPrinting},
    {"screen_information", registerScreenInformation},
    {"sharing", registerSharing},
    {"pdf_viewing", registerPdfViewing},
    {"system_tray", registerSystemTray},
    {"link_opener", registerLinkOpener},
    {"window_control", registerWindowControl},
};

void RegisterAllPlugins(ViewController &engine)
{
    for (const Plugin &plugin : plugins)
        plugin.registerWith(engine.registrarFor(plugin.name));
}

/*
 * Declares the one call with which a host connects its plugins, and the functions behind it.
 * RegisterAllPlugins() gets a registrar from the engine for each plugin and passes it to that
 * plugin's function, so a host makes its engine first and then this call.
 */
#pragma once

// References are all that is needed here, so the types stay incomplete; a file that uses their
// members includes the definitions.
class ViewController;
struct PluginRegistrar;

// Connects every plugin to the engine, in their fixed order.
void RegisterAllPlugins(ViewController &engine);

// Each puts its service in place. The program links those of platform/qt.
void registerDeepLinks(PluginRegistrar &registrar);
void registerCloudDatabase(PluginRegistrar &registrar);
void registerConnectivity(PluginRegistrar &registrar);
void registerMediaProcessing(PluginRegistrar &registrar);
void registerFileDialogs(PluginRegistrar &registrar);
void registerCloudCore(PluginRegistrar &registrar);
void registerDocumentScanning(PluginRegistrar &registrar);
void registerSerialPorts(PluginRegistrar &registrar);
void registerSecureStorage(PluginRegistrar &registrar);
void registerGeolocation(PluginRegistrar &registrar);
void registerPermissions(PluginRegistrar &registrar);
void registerBluetoothPrinting(PluginRegistrar &registrar);
void registerDocumentPrinting(PluginRegistrar &registrar);
void registerScreenInformation(PluginRegistrar &registrar);
void registerSharing(PluginRegistrar &registrar);
void registerPdfViewing(PluginRegistrar &registrar);
void registerSystemTray(PluginRegistrar &registrar);
void registerLinkOpener(PluginRegistrar &registrar);
void registerWindowControl(PluginRegistrar &registrar);

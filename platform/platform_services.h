/*
 * Gathers the interfaces to the operating system in one struct of owning pointers, reached through
 * platformServices(). Registration puts an implementation into a member and callers use it through
 * its interface, after a test for null. Replacing a member destroys the service that it held, so a
 * plain pointer taken from it earlier is no longer valid.
 */
#pragma once
#include "platform/bluetooth_link.h"
#include "platform/connectivity.h"
#include "platform/contacts.h"
#include "platform/deep_links.h"
#include "platform/file_dialogs.h"
#include "platform/geolocation.h"
#include "platform/link_opener.h"
#include "platform/multimedia.h"
#include "platform/native_channel.h"
#include "platform/network_printers.h"
#include "platform/notifications.h"
#include "platform/platform_export.h"
#include "platform/print_dialog.h"
#include "platform/scan_addresses.h"
#include "platform/secure_storage.h"
#include "platform/spooler.h"
#include "platform/system_tray.h"
#include "platform/web_view.h"
#include "platform/window_control.h"
#include <memory>

// What the operating system offers. The host registers the real services before the application starts, a
// test registers its own. A service that this system lacks is null.
struct PlatformServices {
    std::unique_ptr<BluetoothLink> bluetoothLink;
    std::unique_ptr<Connectivity> connectivity;
    std::unique_ptr<Contacts> contacts;
    std::unique_ptr<DeepLinks> deepLinks;
    std::unique_ptr<FileDialogs> fileDialogs;
    std::unique_ptr<Geolocation> geolocation;
    std::unique_ptr<LinkOpener> linkOpener;
    std::unique_ptr<Multimedia> multimedia;
    std::unique_ptr<NativeChannel> nativeChannel;
    std::unique_ptr<NetworkPrinters> networkPrinters;
    // Members are destroyed in reverse order, so the tray goes before the notifications that may
    // be built upon it.
    std::unique_ptr<Notifications> notifications;
    std::unique_ptr<PrintDialog> printDialog;
    std::unique_ptr<ScanAddresses> scanAddresses;
    std::unique_ptr<SecureStorage> secureStorage;
    std::unique_ptr<Spooler> spooler;
    std::unique_ptr<SystemTray> systemTray;
    std::unique_ptr<WebViews> webViews;
    std::unique_ptr<WindowControl> windowControl;
};

// Defined in one source file, so that all callers share a single instance.
PLATFORM_EXPORT PlatformServices &platformServices();

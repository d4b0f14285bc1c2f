/*
 * Brings the program up in one coroutine, whose order matters. The data folder is chosen before
 * the program asks whether it is the first on it and before the storage is set up, and the
 * settings are known to be sound before the printer scan reads them. The first page comes before
 * the database and the printers, which wait for a frame. The view may be destroyed during a wait,
 * so it is held by a QPointer.
 */
#include "shell/start_up.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include "core/start_option.h"
#include "core/storage/data_folder.h"
#include "core/storage/device_storage.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "printing/jobs/wifi_printer_auto_connect.h"
#include "shell/desktop_shell.h"
#include "shell/first_on_data_folder.h"
#include "shell/notifications/desktop_notifier.h"
#include "shell/notifications/notification_service.h"
#include "shell/open_window.h"
#include <QQmlEngine>
#include <QQuickView>
#include <QSqlDatabase>
#include <QSqlError>

using namespace Qt::StringLiterals;

// Whoever mends the file meanwhile can go on.
static QCoro::Task<bool> hasSoundSettings()
{
    // Each yes reads the settings once more: a file mended during the second question costs two
    // questions and two readings.
    for (; !Deployment::fault().isEmpty(); Deployment::readAgain())
        if (!co_await asksToRetry(u"settings"_s, qsTr("settingsfault"), Deployment::fault())) co_return false;
    co_return true;
}

// A shop to try names a loopback address, so that nobody's real network is searched.
static void confinePrinterScan()
{
    if (const QString address = Deployment::text(u"printerScanAddress"_s); !address.isEmpty())
        platformServices().scanAddresses = std::make_unique<GivenScanAddresses>(QStringList{address});
}

// Makes SQLite the default database, and tries it once.
static void prepareDatabase()
{
    QSqlDatabase database = QSqlDatabase::addDatabase(u"QSQLITE"_s);
    // The trial leaves no file behind, and a failure is logged but doesn't stop the start.
    database.setDatabaseName(u":memory:"_s);
    if (!database.open()) qWarning() << "SQLite is not available:" << database.lastError().text();
    database.close();
}

static QCoro::Task<void> start(QPointer<QQuickView> view)
{
    if (const QString folder = startOption(u"--data-folder"_s); !folder.isEmpty()) DataFolder::use(folder);
    if (!co_await isFirstOnDataFolder(view)) co_return DesktopShell::instance().quit();

    co_await openWindow(view);
    DeviceStorage::init();
    if (!view) co_return;
    if (!co_await hasSoundSettings()) co_return DesktopShell::instance().quit();
    SmartSSLOverride::install();
    confinePrinterScan();
    rootNavigator->push(u"Splashsreen"_s);
    DesktopNotifier::instance().init();
    QObject::connect(&DesktopNotifier::instance(), &DesktopNotifier::selectNotificationStream,
                     NotificationService::handleNotificationTap);

    co_await nextFrame(view); // the one that shows the page
    if (!view) co_return;
    DesktopShell::instance().init();
    prepareDatabase();
    wifiPrinterAutoConnect->start();
}

void startUp(QQuickView *view)
{
    // The task is dropped, but the coroutine goes on by itself: this returns at its first wait,
    // and the event loop carries the rest.
    start(view);
}

#include "shell/start_up.h"
#include "account/device_info.h"
#include "core/deployment.h"
#include "core/smart_ssl_override.h"
#include "core/start_option.h"
#include "core/storage/data_folder.h"
#include "core/storage/device_storage.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "printing/jobs/wifi_printer_auto_connect.h"
#include "shell/desktop_shell.h"
#include "shell/notifications/desktop_notifier.h"
#include "shell/notifications/notification_service.h"
#include "shell/open_window.h"
#include "shell/running_program.h"
#include <QQmlEngine>
#include <QQuickView>
#include <QSqlDatabase>
#include <QSqlError>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

static QCoro::Task<bool> asksToRetry(QString icon, QString title, QString message)
{
    const QVariantMap question{{u"title"_s, title},
                               {u"message"_s, message},
                               {u"iconName"_s, icon},
                               {u"confirm"_s, qsTr("retry")},
                               {u"cancel"_s, qsTr("exit")}};
    co_return (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
}

// The data folder belongs to the program that runs and may be saving. A copy of its preferences has the
// user's language and colours.
static void useCopiedPreferences()
{
    static const QTemporaryDir copy;
    const QString preferences = u"/preferences.json"_s;
    QFile::copy(DataFolder::path() + preferences, copy.path() + preferences);
    DataFolder::use(copy.path());
}

static QCoro::Task<bool> asksToRetryBesideAnother(QPointer<QQuickView> view, std::shared_ptr<Loading> attempt)
{
    attempt->close();
    useCopiedPreferences();
    co_await openWindow(view);
    const bool again =
        co_await asksToRetry(u"hourglass_empty"_s, qsTr("doesnotanswer"), qsTr("doesnotanswerhelp"));
    if (again) *attempt = dialogs::showLoading();
    co_return again;
}

// Any web page can send a link while somebody types: it is to open no window.
static bool isStartedByLink()
{
    const auto &links = platformServices().deepLinks;
    return links && !links->initialLink().isEmpty();
}

static QCoro::Task<bool> isFirstOnDataFolder(QPointer<QQuickView> view)
{
    const QString folder = DataFolder::isDefault() ? QString() : DataFolder::path();
    auto *program =
        new RunningProgram(DataFolder::path(), DeviceInfo::appVersion(), QCoreApplication::instance());
    QObject::connect(program, &RunningProgram::startedAgain, program, [](const QStringList &arguments) {
        DeepLinks *links = platformServices().deepLinks.get();
        if (links && links->startedAgain(arguments)) return;
        DesktopShell::instance().showWindow();
    });
    // The lock goes before the last objects do, and the next program reads the file at once.
    QObject::connect(qApp, &QCoreApplication::aboutToQuit, program, [] { PrefUtils::store().flush(); });
    program->giveWay = [](QObject *newer) { return DesktopShell::instance().giveWay(newer); };
    const auto attempt = std::make_shared<Loading>();
    if (!isStartedByLink())
        program->triesAgain = [view, attempt] { return asksToRetryBesideAnother(view, attempt); };
    const bool isFirst = co_await program->start(QCoreApplication::arguments().mid(1));
    attempt->close();
    if (isFirst) DataFolder::use(folder);
    co_return isFirst;
}

// Whoever mends the file meanwhile can go on.
static QCoro::Task<bool> hasSoundSettings()
{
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
    DesktopShell::instance().init();
    DesktopNotifier::instance().init();
    QObject::connect(&DesktopNotifier::instance(), &DesktopNotifier::selectNotificationStream,
                     NotificationService::handleNotificationTap);

    if (view) co_await nextFrame(view); // the one that shows the page
    prepareDatabase();
    wifiPrinterAutoConnect->start();
}

void startUp(QQuickView *view)
{
    start(view);
}

#include "shell/start_up.h"
#include "account/device_info.h"
#include "core/deployment.h"
#include "core/fonts.h"
#include "core/pages/answer.h"
#include "core/screen_engine.h"
#include "core/smart_ssl_override.h"
#include "core/start_option.h"
#include "core/storage/data_folder.h"
#include "core/storage/device_storage.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "printing/jobs/wifi_printer_auto_connect.h"
#include "shell/desktop_shell.h"
#include "shell/notifications/desktop_notifier.h"
#include "shell/notifications/notification_service.h"
#include "shell/running_program.h"
#include <QQmlEngine>
#include <QQuickView>
#include <QSqlDatabase>
#include <QSqlError>

using namespace Qt::StringLiterals;

static QCoro::Task<bool> isFirstOnDataFolder()
{
    auto *program =
        new RunningProgram(DataFolder::path(), DeviceInfo::appVersion(), QCoreApplication::instance());
    QObject::connect(program, &RunningProgram::startedAgain, program, [](const QStringList &arguments) {
        DesktopShell::instance().showWindow();
        if (DeepLinks *links = platformServices().deepLinks.get()) links->startedAgain(arguments);
    });
    // The lock goes before the last objects do, and the next program reads the file at once.
    QObject::connect(qApp, &QCoreApplication::aboutToQuit, program, [] { PrefUtils::store().flush(); });
    program->giveWay = [](QObject *newer) { return DesktopShell::instance().giveWay(newer); };
    return program->start(QCoreApplication::arguments().mid(1));
}

// Whoever mends the file meanwhile can go on.
static QCoro::Task<bool> hasSoundSettings()
{
    for (; !Deployment::fault().isEmpty(); Deployment::readAgain()) {
        const QVariantMap question{{u"title"_s, qsTr("settingsfault")},
                                   {u"message"_s, Deployment::fault()},
                                   {u"iconName"_s, u"settings"_s},
                                   {u"confirm"_s, qsTr("retry")},
                                   {u"cancel"_s, qsTr("exit")}};
        if (!(co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool()) co_return false;
    }
    co_return true;
}

// A shop to try names a loopback address, so that nobody's real network is searched.
static void confinePrinterScan()
{
    if (const QString address = Deployment::text(u"printerScanAddress"_s); !address.isEmpty())
        platformServices().scanAddresses = std::make_unique<GivenScanAddresses>(QStringList{address});
}

// Comes at the latest after a moment: a hidden window draws nothing.
static Answer nextFrame(QQuickView *view)
{
    const Answer drawn;
    QObject::connect(
        view, &QQuickWindow::frameSwapped, qApp, [drawn] { drawn.give(); }, Qt::SingleShotConnection);
    QTimer::singleShot(200, qApp, [drawn] { drawn.give(); });
    return drawn;
}

static Answer emptyWindow(QQuickView *view)
{
    view->setColor(theme->page());
    if (WindowControl *window = platformServices().windowControl.get()) window->show();
    return nextFrame(view);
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
    if (!co_await isFirstOnDataFolder()) co_return DesktopShell::instance().quit();

    // The window is seen, in its colour, before texts, types and typefaces are read.
    theme->applyStored();
    if (view) co_await emptyWindow(view);

    // Whoever reads no English must be able to sign in before he can choose a language.
    const QString ofTheSystem = QLocale::languageToCode(QLocale::system().language());
    TranslationService::instance().changeLanguage(PrefUtils::getlanguage(ofTheSystem));
    DeviceStorage::init();
    if (!view) co_return;
    loadFonts();
    prepareEngine(view->engine());
    QObject::connect(view->engine(), &QQmlEngine::exit, &DesktopShell::instance(), &DesktopShell::leave,
                     Qt::QueuedConnection); // Qt.exit(0)
    view->setSource(QUrl(u"qrc:/qml/Quorvan/Shell/MyApp.qml"_s));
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

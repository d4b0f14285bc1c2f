#include "shell/first_on_data_folder.h"
#include "account/device_info.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "platform/platform_services.h"
#include "shell/desktop_shell.h"
#include "shell/open_window.h"
#include "shell/running_program.h"
#include <QQuickView>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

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

QCoro::Task<bool> isFirstOnDataFolder(QPointer<QQuickView> view)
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

#include "shell/open_window.h"
#include "core/fonts.h"
#include "core/screen_engine.h"
#include "core/storage/pref_utils.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "platform/platform_services.h"
#include "shell/desktop_shell.h"
#include <QQmlEngine>
#include <QQuickView>

using namespace Qt::StringLiterals;

Answer nextFrame(QQuickView *view)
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

QCoro::Task<void> openWindow(QPointer<QQuickView> view)
{
    // The window is seen, in its colour, before texts, types and typefaces are read.
    theme->applyStored();
    if (view) co_await emptyWindow(view);

    // Whoever reads no English must be able to sign in before he can choose a language.
    const QString ofTheSystem = QLocale::languageToCode(QLocale::system().language());
    TranslationService::instance().changeLanguage(PrefUtils::getlanguage(ofTheSystem));
    if (!view || !view->source().isEmpty()) co_return;
    loadFonts();
    prepareEngine(view->engine());
    QObject::connect(view->engine(), &QQmlEngine::exit, &DesktopShell::instance(), &DesktopShell::leave,
                     Qt::QueuedConnection); // Qt.exit(0)
    view->setSource(QUrl(u"qrc:/qml/Quorvan/Shell/MyApp.qml"_s));
}

QCoro::Task<bool> asksToRetry(QString icon, QString title, QString message)
{
    co_return co_await dialogs::ask({.title = title,
                                     .message = message,
                                     .iconName = icon,
                                     .confirm = qsTr("retry"),
                                     .cancel = qsTr("exit")});
}

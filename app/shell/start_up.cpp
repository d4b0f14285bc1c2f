#include "shell/start_up.h"
#include "core/fonts.h"
#include "core/pref_utils.h"
#include "core/screen_engine.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include <QQuickView>

static QCoro::Task<void> start(QPointer<QQuickView> view)
{
    co_await PrefUtils::load();
    TranslationService::instance().changeLanguage(PrefUtils::getlanguage());
    theme->applyStored();
    loadFonts();
    if (!view) co_return;
    prepareEngine(view->engine());
    view->setColor(theme->page());
    view->setSource(QUrl(QStringLiteral("qrc:/qml/Quorvan/Shell/MyApp.qml")));
}

void startUp(QQuickView *view)
{
    start(view);
}

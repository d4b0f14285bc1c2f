#include "shell/start_up.h"
#include "core/pref_utils.h"
#include "core/theme.h"
#include <QQuickView>

static QCoro::Task<void> start(QPointer<QQuickView> view)
{
    co_await PrefUtils::load();
    theme->applyStored();
    if (!view) co_return;
    view->engine()->addImportPath(QStringLiteral("qrc:/qml"));
    view->setColor(theme->page());
    view->setSource(QUrl(QStringLiteral("qrc:/qml/Quorvan/Shell/MyApp.qml")));
}

void startUp(QQuickView *view)
{
    start(view);
}

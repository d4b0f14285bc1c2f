#include "core/provider.h"
#include "core/set_up_features.h"
#include "platform/application_entry.h"
#include "shell/start_up.h"
#include <QQuickView>

void quorvanMain(QQuickView *view)
{
    // The shared state goes when no screen is left that looks at it.
    QObject::connect(view->engine(), &QObject::destroyed, [] { appContainer.clear(); });
    setUpFeatures();
    startUp(view);
}

#include "core/set_up_features.h"
#include "platform/application_entry.h"
#include "shell/start_up.h"

void quorvanMain(QQuickView *view)
{
    setUpFeatures();
    startUp(view);
}

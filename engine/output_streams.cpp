#include "host/engine.h"
#include <QByteArray>
#include <iostream>

void resyncOutputStreams()
{
    std::ios::sync_with_stdio();
    qputenv("QT_FORCE_STDERR_LOGGING", QByteArrayLiteral("1")); // Qt looks for a console once only
}

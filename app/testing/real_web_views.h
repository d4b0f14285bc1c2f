#pragma once
#include "platform/platform_services.h"
#include "platform/qt/linux/loaded_web_views.h"

// The real web view, also for root, which finds no host but this computer.
inline void useRealWebViews()
{
    qputenv("QTWEBENGINE_DISABLE_SANDBOX", "1");
    qputenv(
        "QTWEBENGINE_CHROMIUM_FLAGS",
        "--no-proxy-server \"--host-resolver-rules=MAP * ~NOTFOUND,EXCLUDE localhost,EXCLUDE 127.0.0.1\"");
    platformServices().webViews = std::make_unique<LoadedWebViews>();
}

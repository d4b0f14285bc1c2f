#pragma once
#include "platform/qt/on_first_use.h"
#include "platform/web_view.h"
#include <unistd.h>

// Loads the library with the real service when the first web page is opened.
class LoadedWebViews : public WebViews {
public:
    std::unique_ptr<WebView> open(QQuickItem *place) override
    {
        return canStart() && m_service.get() ? m_service.get()->open(place) : nullptr;
    }

private:
    // The engine's sandbox refuses root by ending the whole program.
    static bool canStart()
    {
        return geteuid() != 0 || qEnvironmentVariableIsSet("QTWEBENGINE_DISABLE_SANDBOX");
    }

    OnFirstUse<WebViews> m_service{"quorvanweb", "makeWebViews"};
};

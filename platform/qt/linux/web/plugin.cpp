#include "platform/qt/linux/web/qt_web_view.h"
#include <QtWebEngineQuick/qtwebenginequickglobal.h>

class QtWebViews : public WebViews {
public:
    QtWebViews()
    {
        // The window is older than the engine, so the two share no textures: pages come as plain pictures.
        qputenv("QTWEBENGINE_CHROMIUM_FLAGS",
                (qgetenv("QTWEBENGINE_CHROMIUM_FLAGS") + " --disable-gpu").trimmed());
        QtWebEngineQuick::initialize(); // warns that it comes late; without it the first view crashes
    }

    std::unique_ptr<WebView> open(QQuickItem *place) override
    {
        auto view = std::make_unique<QtWebView>();
        return view->showIn(place) ? std::move(view) : nullptr;
    }
};

extern "C" Q_DECL_EXPORT WebViews *makeWebViews()
{
    return new QtWebViews;
}

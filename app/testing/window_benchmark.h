#pragma once
#include "core/fonts.h"
#include "core/provider.h"
#include "core/set_up_features.h"
#include "core/storage/data_folder.h"
#include "core/translation_service.h"
#include "platform/freed_memory.h"
#include "testing/stand_in_server.h"
#include "testing/test_services.h"
#include "testing/test_window.h"
#include <QApplication>
#include <QSignalSpy>

// What a benchmark needs before it opens a TestWindow: the program without a display, and a server.
class WindowBenchmark {
public:
    WindowBenchmark(int &count, char **arguments)
    {
        shareFreedMemory();
        qputenv("QT_QPA_PLATFORM", "offscreen");
        qputenv("QT_QUICK_BACKEND", "software");
        m_application.emplace(count, arguments);
        DataFolder::use(m_folder.path());
        registerTestServices();
        setUpFeatures();
        loadFonts();
        TranslationService::instance().changeLanguage(QStringLiteral("en"));
        m_server.emplace();
    }
    ~WindowBenchmark() { appContainer.clear(); }

    StandInServer &server() { return *m_server; }

private:
    std::optional<QApplication> m_application;
    const QTemporaryDir m_folder;
    std::optional<StandInServer> m_server;
};

// Not with the next tick of the screen.
inline void drawNow(TestWindow &window)
{
    const QSignalSpy frames(&window, &QQuickWindow::afterRendering);
    QEvent draw(QEvent::UpdateRequest);
    QCoreApplication::sendEvent(&window, &draw);
    if (frames.isEmpty()) qFatal("nothing was drawn");
}

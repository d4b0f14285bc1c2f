#pragma once
#include "host/engine.h"
#include "platform/qt/plugin_registrar.h"
#include <QPointer>
#include <QQuickView>
#include <QRect>

class ClosableWindowControl;
class EngineApplication;

// The engine on Qt Quick: one view that runs the application library.
class QuickViewController : public ViewController {
public:
    // A view that is itself the top-level window, for a host that has none. It is run by run(). Where the
    // screen has no room for that place, the window fills it.
    static std::unique_ptr<QuickViewController> createTopLevel(const char *title, const QRect &place,
                                                               const EngineProject &project);
    // Inside a host's window the view is run as soon as the host's message loop turns.
    static std::unique_ptr<QuickViewController> createChild(const QSize &size, const EngineProject &project,
                                                            HostWindow &host);
    ~QuickViewController() override;

    HostWindow &window() { return *m_window; }
    int run(); // starts the application and returns when the program shall end

    std::uintptr_t viewWindow() const override;
    PluginRegistrar &registrarFor(const char *plugin) override;
    void setNextFrameCallback(std::function<void()> callback) override;
    void forceRedraw() override;
    void reloadSystemFonts() override;
    std::optional<std::intptr_t> handleTopLevelMessage(std::uintptr_t window, unsigned message,
                                                       std::uintptr_t wparam, std::intptr_t lparam) override;

private:
    QuickViewController(std::shared_ptr<EngineApplication> application, HostWindow *host);
    void reportFrame(QQuickView::Status status);

    // Destroyed from below: nothing of Qt outlives its application object.
    std::shared_ptr<EngineApplication> m_application;
    std::unique_ptr<QWindow> m_foreignParent;
    std::unique_ptr<QQuickView> m_view;
    std::unique_ptr<HostWindow> m_ownWindow;
    HostWindow *m_window;
    QPointer<ClosableWindowControl> m_windowControl;
    PluginRegistrar m_registrar;
    std::function<void()> m_nextFrame;
};

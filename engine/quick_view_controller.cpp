#include "engine/quick_view_controller.h"
#include "engine/closable_window_control.h"
#include "engine/engine_application.h"
#include "engine/own_window.h"
#include "engine/window_messages.h"
#include "platform/platform_services.h"
#include <QScreen>
#include <private/qfontdatabase_p.h>

std::unique_ptr<ViewController> ViewController::create(int width, int height, const EngineProject &project,
                                                       HostWindow &host)
{
    return QuickViewController::createChild({width, height}, project, host);
}

std::unique_ptr<QuickViewController>
QuickViewController::createTopLevel(const char *title, const QRect &place, const EngineProject &project)
{
    const auto application = EngineApplication::create(project);
    if (!application) return nullptr;
    std::unique_ptr<QuickViewController> controller(new QuickViewController(application, nullptr));
    controller->m_view->setTitle(QString::fromUtf8(title));
    controller->m_view->resize(place.size());
    controller->m_view->setFramePosition(place.topLeft());
    constexpr int titleBar = 40;
    const QRect room = controller->m_view->screen()->availableGeometry();
    if (!room.contains(place.adjusted(0, 0, 0, titleBar)))
        controller->m_view->setWindowState(Qt::WindowMaximized);
    return controller;
}

std::unique_ptr<QuickViewController>
QuickViewController::createChild(const QSize &size, const EngineProject &project, HostWindow &host)
{
    const auto application = EngineApplication::create(project);
    if (!application) return nullptr;
    std::unique_ptr<QuickViewController> controller(new QuickViewController(application, &host));
    controller->m_view->resize(size);
    controller->m_view->show(); // seen as soon as the host shows its window
    host.post(WindowMessage::run);
    return controller;
}

QuickViewController::QuickViewController(std::shared_ptr<EngineApplication> application, HostWindow *host)
    : m_application(std::move(application)),
      m_foreignParent(host ? QWindow::fromWinId(host->handle()) : nullptr),
      m_view(std::make_unique<QQuickView>(m_foreignParent.get())),
      m_ownWindow(host ? nullptr : std::make_unique<OwnWindow>(*m_view, *this)),
      m_window(host ? host : m_ownWindow.get()),
      m_windowControl(new ClosableWindowControl(*m_window)),
      m_registrar{*m_view, std::unique_ptr<WindowControl>(m_windowControl)}
{
    m_view->setResizeMode(QQuickView::SizeRootObjectToView);
    QObject::connect(m_view.get(), &QQuickView::statusChanged, m_view.get(),
                     [this](QQuickView::Status status) { reportFrame(status); });
}

QuickViewController::~QuickViewController()
{
    m_view.reset();
    platformServices() = {}; // nobody is left who uses them
}

int QuickViewController::run()
{
    // Closing the window releases this object while the loop still turns.
    const std::shared_ptr<EngineApplication> application = m_application;
    return application->run(m_view.get());
}

std::uintptr_t QuickViewController::viewWindow() const
{
    return m_view->winId();
}

PluginRegistrar &QuickViewController::registrarFor(const char *)
{
    return m_registrar;
}

void QuickViewController::setNextFrameCallback(std::function<void()> callback)
{
    m_nextFrame = std::move(callback);
}

void QuickViewController::forceRedraw()
{
    m_view->update();
    reportFrame(m_view->status());
}

// A hidden window renders nothing. What counts as its first frame is that its content is complete.
void QuickViewController::reportFrame(QQuickView::Status status)
{
    if (status == QQuickView::Error) QCoreApplication::exit(1); // there will never be anything to show
    if (status == QQuickView::Ready && m_nextFrame) std::exchange(m_nextFrame, nullptr)();
}

void QuickViewController::reloadSystemFonts()
{
    QFontDatabasePrivate::instance()->invalidate();
}

std::optional<std::intptr_t> QuickViewController::handleTopLevelMessage(std::uintptr_t, unsigned message,
                                                                        std::uintptr_t, std::intptr_t)
{
    if (message == WindowMessage::run) {
        // Without a loop of its own, Qt neither deletes later nor quits. It takes the quit message, too.
        HostWindow &host = *m_window;
        run();
        host.postQuit();
        return 0;
    }
    if (message == WindowMessage::close && m_windowControl && m_windowControl->isPreventClose()) {
        Q_EMIT m_windowControl->closeRequested();
        return 0;
    }
    return std::nullopt;
}

#include "engine/own_window.h"
#include "engine/window_messages.h"
#include <QCoreApplication>
#include <QEvent>
#include <QWindow>
#ifdef Q_OS_LINUX
#include <private/qtx11extras_p.h>
#endif

OwnWindow::OwnWindow(QWindow &view, ViewController &engine) : m_view(view), m_engine(engine)
{
    view.installEventFilter(this);
}

std::uintptr_t OwnWindow::handle() const
{
    return m_view.winId();
}

void OwnWindow::show()
{
    m_view.setWindowStates(m_view.windowStates() & ~Qt::WindowMinimized);
    m_view.setVisible(true); // show() would shrink one that fills the screen
}

void OwnWindow::hide()
{
    m_view.hide();
}

void OwnWindow::focus()
{
#ifdef Q_OS_LINUX
    // A window manager ignores who asks with the time of his last key press while another window is in use.
    if (QX11Info::isPlatformX11()) QX11Info::setAppTime(QX11Info::getTimestamp());
#endif
    m_view.raise();
    m_view.requestActivate();
}

void OwnWindow::post(unsigned message)
{
    if (message == WindowMessage::close)
        QMetaObject::invokeMethod(this, &OwnWindow::close, Qt::QueuedConnection);
}

void OwnWindow::postQuit()
{
    QCoreApplication::exit();
}

bool OwnWindow::close()
{
    if (m_engine.handleTopLevelMessage(handle(), WindowMessage::close, 0, 0)) return false;
    postQuit();
    return true;
}

bool OwnWindow::eventFilter(QObject *, QEvent *event)
{
    if (event->type() != QEvent::Close) return false;
    event->setAccepted(close());
    return true;
}

#include "engine/tests/plain_x11_window.h"
#include <QCoreApplication>
#include <QScopedPointer>
#include <QThread>
#include <QTimer>

template <typename Reply>
using Owned = QScopedPointer<Reply, QScopedPointerPodDeleter>;

PlainX11Window::PlainX11Window(QSize size) : m_connection(xcb_connect(nullptr, nullptr))
{
    m_window = xcb_generate_id(m_connection);
    const xcb_screen_t *screen = xcb_setup_roots_iterator(xcb_get_setup(m_connection)).data;
    xcb_create_window(m_connection, XCB_COPY_FROM_PARENT, m_window, screen->root, 0, 0,
                      static_cast<uint16_t>(size.width()), static_cast<uint16_t>(size.height()), 0,
                      XCB_WINDOW_CLASS_INPUT_OUTPUT, screen->root_visual, 0, nullptr);
    xcb_flush(m_connection);
}

PlainX11Window::~PlainX11Window()
{
    xcb_disconnect(m_connection);
}

bool PlainX11Window::runLoop()
{
    while (!m_quit && !m_messages.empty())
        dispatch();
    return m_quit;
}

void PlainX11Window::dispatch()
{
    const unsigned message = m_messages.front();
    m_messages.pop();
    onMessage(message);
}

static bool qtLoopRuns()
{
    return QCoreApplication::instance() && QThread::currentThread()->loopLevel() > 0;
}

void PlainX11Window::post(unsigned message)
{
    m_messages.push(message);
    if (qtLoopRuns()) QTimer::singleShot(0, qApp, [this] { dispatch(); });
}

void PlainX11Window::postQuit()
{
    if (qtLoopRuns())
        QCoreApplication::exit();
    else
        m_quit = true;
}

bool PlainX11Window::isVisible() const
{
    const Owned<xcb_get_window_attributes_reply_t> reply(xcb_get_window_attributes_reply(
        m_connection, xcb_get_window_attributes(m_connection, m_window), nullptr));
    return reply && reply->map_state == XCB_MAP_STATE_VIEWABLE;
}

void PlainX11Window::show()
{
    xcb_map_window(m_connection, m_window);
    xcb_flush(m_connection);
}

void PlainX11Window::hide()
{
    xcb_unmap_window(m_connection, m_window);
    xcb_flush(m_connection);
}

QRect PlainX11Window::placeOf(xcb_window_t child) const
{
    const Owned<xcb_query_tree_reply_t> tree(
        xcb_query_tree_reply(m_connection, xcb_query_tree(m_connection, child), nullptr));
    const Owned<xcb_get_geometry_reply_t> place(
        xcb_get_geometry_reply(m_connection, xcb_get_geometry(m_connection, child), nullptr));
    if (!tree || !place || tree->parent != m_window) return {};
    return {place->x, place->y, place->width, place->height};
}

QRgb PlainX11Window::pixel(QPoint place) const
{
    const Owned<xcb_get_image_reply_t> image(xcb_get_image_reply(
        m_connection,
        xcb_get_image(m_connection, XCB_IMAGE_FORMAT_Z_PIXMAP, m_window, static_cast<int16_t>(place.x()),
                      static_cast<int16_t>(place.y()), 1, 1, ~0U),
        nullptr));
    return image ? *reinterpret_cast<const QRgb *>(xcb_get_image_data(image.get())) | 0xFF000000 : 0;
}

#pragma once
#include "host/engine.h"
#include <QRect>
#include <QRgb>
#include <queue>
#include <xcb/xcb.h>

// A host's window that Qt didn't make, and a message loop of its own. Where Qt's loop has taken over, the
// messages still arrive, as they do on Windows.
class PlainX11Window : public HostWindow {
public:
    explicit PlainX11Window(QSize size);
    ~PlainX11Window() override;

    std::function<void(unsigned message)> onMessage;
    bool runLoop(); // false: the quit message never came

    bool isVisible() const;
    QRect placeOf(xcb_window_t child) const;
    QRgb pixel(QPoint place) const;

    std::uintptr_t handle() const override { return m_window; }
    void show() override;
    void hide() override;
    void focus() override {}
    void post(unsigned message) override;
    void postQuit() override;

private:
    void dispatch();

    xcb_connection_t *m_connection;
    xcb_window_t m_window;
    std::queue<unsigned> m_messages;
    bool m_quit = false;
};

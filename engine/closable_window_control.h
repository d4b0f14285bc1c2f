#pragma once
#include "platform/window_control.h"

class HostWindow;

// Acts on the host's window, whoever draws it.
class ClosableWindowControl : public WindowControl {
    Q_OBJECT
public:
    explicit ClosableWindowControl(HostWindow &window) : m_window(window) {}

    bool isPreventClose() const override { return m_preventClose; }
    void setPreventClose(bool prevent) override { m_preventClose = prevent; }
    void show() override;
    void hide() override;
    void focus() override;
    void destroy() override;

private:
    HostWindow &m_window;
    bool m_preventClose = false;
};

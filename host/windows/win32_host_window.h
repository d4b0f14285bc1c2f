#pragma once
#include "host/engine.h"
#include "host/windows/win32_window.h"

// The top-level window as the engine acts on it.
class Win32HostWindow : public HostWindow {
public:
    explicit Win32HostWindow(const Win32Window &window) : m_window(window) {}

    std::uintptr_t handle() const override;
    void show() override;
    void hide() override;
    void focus() override;
    void post(unsigned message) override;
    void postQuit() override;

private:
    const Win32Window &m_window;
};

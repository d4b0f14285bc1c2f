#pragma once
#include "host/windows/win32_host_window.h"

// The program's window: it holds the engine's view and appears with the engine's first frame.
class OmbrelWindow : public Win32Window {
public:
    explicit OmbrelWindow(const EngineProject &project) : m_project(project) {}

protected:
    LRESULT HandleMessage(HWND window, UINT message, WPARAM wparam, LPARAM lparam) override;
    bool HandleCreate() override;
    void HandleDestroy() override;

private:
    const EngineProject m_project;
    Win32HostWindow m_hostWindow{*this};
    std::unique_ptr<ViewController> m_engine;
};

/*
 * Ties the engine's life to the window: the engine is made once the native window exists, sees the
 * window's messages first and is released when the window is destroyed.
 */
#include "host/windows/ombrel_window.h"
#include "host/plugins.h"

bool OmbrelWindow::HandleCreate()
{
    if (!Win32Window::HandleCreate()) return false;
    const RECT area = ClientArea();
    m_engine =
        ViewController::create(area.right - area.left, area.bottom - area.top, m_project, m_hostWindow);
    if (!m_engine) return false;

    RegisterAllPlugins(*m_engine);
    SetChildView(reinterpret_cast<HWND>(m_engine->viewWindow()));
    // Set before the redraw that leads to the frame; otherwise the window could stay hidden.
    m_engine->setNextFrameCallback([this] { ShowNormal(); });
    m_engine->forceRedraw();
    return true;
}

void OmbrelWindow::HandleDestroy()
{
    // Empty before the engine shuts down, which still sends messages.
    const std::unique_ptr<ViewController> engine = std::move(m_engine);
    Win32Window::HandleDestroy();
}

LRESULT OmbrelWindow::HandleMessage(HWND window, UINT message, WPARAM wparam, LPARAM lparam)
{
    if (m_engine) {
        const auto answer = m_engine->handleTopLevelMessage(reinterpret_cast<std::uintptr_t>(window), message,
                                                            wparam, lparam);
        // An answer ends the handling here, so the engine can even keep WM_CLOSE from the window.
        if (answer) return *answer;
    }
    // Tested again, because the engine's handling may have closed the window and emptied m_engine.
    if (m_engine && message == WM_FONTCHANGE) m_engine->reloadSystemFonts();
    return Win32Window::HandleMessage(window, message, wparam, lparam);
}

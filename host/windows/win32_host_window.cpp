/*
 * Carries out the engine's requests on the window's current handle, which is fetched anew on each
 * call because it changes as the window is created and destroyed.
 */
#include "host/windows/win32_host_window.h"

std::uintptr_t Win32HostWindow::handle() const
{
    return reinterpret_cast<std::uintptr_t>(m_window.Handle());
}

void Win32HostWindow::show()
{
    // SW_SHOW alone would leave a minimized window minimized.
    ShowWindow(m_window.Handle(), IsIconic(m_window.Handle()) ? SW_RESTORE : SW_SHOW);
}

void Win32HostWindow::hide()
{
    ShowWindow(m_window.Handle(), SW_HIDE);
}

void Win32HostWindow::focus()
{
    SetForegroundWindow(m_window.Handle());
}

void Win32HostWindow::post(unsigned message)
{
    PostMessageW(m_window.Handle(), message, 0, 0);
}

void Win32HostWindow::postQuit()
{
    PostQuitMessage(0);
}

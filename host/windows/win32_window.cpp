/*
 * Wraps a native window in an object. CreateAt() registers the window class and makes the window;
 * WM_NCCREATE stores the object's address in it, and from then on WindowProcedure() passes
 * messages to the virtual HandleMessage(). Both Destroy() and a WM_DESTROY from outside lead to
 * HandleDestroy(). The objects share a count, and the class is unregistered when none is left.
 */
#include "host/windows/win32_window.h"
#include "host/engine.h"
#include "host/windows/system_theme.h"
#include "host/windows/window_class.h"
#include <dwmapi.h>

// Counts objects, not native windows: the class stays registered while an object without a window
// lives.
static int liveWindows = 0;

Win32Window::Win32Window()
{
    ++liveWindows;
}

Win32Window::~Win32Window()
{
    // Counted down first, so that Destroy() sees 0 for the last object and gives up the class.
    --liveWindows;
    Destroy();
}

bool Win32Window::CreateAt(const wchar_t *title, POINT origin, SIZE size)
{
    Destroy();
    WindowClass::Register(WindowProcedure);

    const HMONITOR monitor = MonitorFromPoint(origin, MONITOR_DEFAULTTONEAREST);
    const double scale = dpiForMonitor(reinterpret_cast<std::uintptr_t>(monitor)) / 96.0;
    // At 144 DPI the scale is 1.5, so 10 becomes 15 and 1280 becomes 1920; fractions are cut off.
    const auto scaled = [scale](LONG length) { return static_cast<int>(length * scale); };
    // The last argument comes back in WM_NCCREATE, which sets m_window before this call returns.
    // HandleCreate() relies on that.
    const HWND window =
        CreateWindowExW(0, WindowClass::name, title, WS_OVERLAPPEDWINDOW, scaled(origin.x), scaled(origin.y),
                        scaled(size.cx), scaled(size.cy), nullptr, nullptr, GetModuleHandleW(nullptr), this);
    if (!window) return false;
    ApplySystemTheme(window);
    return HandleCreate();
}

bool Win32Window::ShowNormal()
{
    return ShowWindow(m_window, SW_SHOWNORMAL);
}

void Win32Window::Destroy()
{
    // DestroyWindow() below sends WM_DESTROY, which calls Destroy() again with m_window empty, so
    // HandleDestroy() must bear running more than once.
    HandleDestroy();
    if (m_window) {
        DestroyWindow(m_window);
        m_window = nullptr;
    }
    if (liveWindows == 0) WindowClass::Unregister();
}

RECT Win32Window::ClientArea() const
{
    RECT area{};
    GetClientRect(m_window, &area);
    return area;
}

void Win32Window::SetChildView(HWND child)
{
    m_child = child;
    SetParent(child, m_window);
    FillWithChild();
    SetFocus(child);
}

void Win32Window::FillWithChild()
{
    const RECT area = ClientArea();
    MoveWindow(m_child, area.left, area.top, area.right - area.left, area.bottom - area.top, TRUE);
}

// The caption grows with the DPI where the system offers that (Windows 10).
static void EnableDpiScalingOfFrame(HWND window)
{
    const HMODULE user32 = LoadLibraryW(L"User32.dll");
    if (!user32) return;
    using Enable = BOOL(WINAPI *)(HWND);
    // Looked up at run time, because a direct import would keep the program from starting on
    // systems without the function.
    void *const enable = reinterpret_cast<void *>(GetProcAddress(user32, "EnableNonClientDpiScaling"));
    if (enable) reinterpret_cast<Enable>(enable)(window);
    FreeLibrary(user32);
}

LRESULT CALLBACK Win32Window::WindowProcedure(HWND window, UINT message, WPARAM wparam, LPARAM lparam)
{
    if (message == WM_NCCREATE) {
        const auto *creation = reinterpret_cast<const CREATESTRUCTW *>(lparam);
        auto *self = static_cast<Win32Window *>(creation->lpCreateParams);
        SetWindowLongPtrW(window, GWLP_USERDATA, reinterpret_cast<LONG_PTR>(self));
        EnableDpiScalingOfFrame(window);
        self->m_window = window;
    } else if (auto *self = reinterpret_cast<Win32Window *>(GetWindowLongPtrW(window, GWLP_USERDATA))) {
        return self->HandleMessage(window, message, wparam, lparam);
    }
    // WM_NCCREATE needs the default handling as well, and messages that come before it, such as
    // WM_GETMINMAXINFO, find no object yet.
    return DefWindowProcW(window, message, wparam, lparam);
}

LRESULT Win32Window::HandleMessage(HWND window, UINT message, WPARAM wparam, LPARAM lparam)
{
    switch (message) {
    case WM_DESTROY:
        // Cleared first: the window is already being destroyed, and Destroy() must not do it
        // again.
        m_window = nullptr;
        Destroy();
        if (m_quitOnDestroy) PostQuitMessage(0);
        return 0;
    case WM_DPICHANGED: {
        // Windows suggests this rectangle already scaled for the new DPI.
        const auto *wanted = reinterpret_cast<const RECT *>(lparam);
        SetWindowPos(window, nullptr, wanted->left, wanted->top, wanted->right - wanted->left,
                     wanted->bottom - wanted->top, SWP_NOZORDER | SWP_NOACTIVATE);
        return 0;
    }
    case WM_SIZE:
        if (m_child) FillWithChild();
        return 0;
    case WM_ACTIVATE:
        // Activation gives the keyboard to the view instead of the frame.
        if (m_child && LOWORD(wparam) != WA_INACTIVE) SetFocus(m_child);
        return 0;
    case WM_DWMCOLORIZATIONCOLORCHANGED:
        ApplySystemTheme(window);
        return 0;
    default:
        return DefWindowProcW(window, message, wparam, lparam);
    }
}

void Win32Window::ApplySystemTheme(HWND window)
{
    const std::optional<bool> wantsDark = SystemWantsDark();
    // Without a known preference the caption is left as it is.
    if (!wantsDark) return;
    constexpr DWORD useImmersiveDarkMode = 20;
    // The attribute is read as a four-byte BOOL, so a bool wouldn't do.
    const BOOL dark = *wantsDark;
    DwmSetWindowAttribute(window, useImmersiveDarkMode, &dark, sizeof dark);
}

/*
 * Keeps one window class registered with Windows for the process, and a flag makes repeated calls
 * to Register() harmless until Unregister() clears it.
 */
#include "host/windows/window_class.h"
#include "host/windows/resource.h"

static bool registered = false;

void WindowClass::Register(WNDPROC procedure)
{
    if (registered) return;
    WNDCLASSW description{};
    description.style = CS_HREDRAW | CS_VREDRAW;
    description.lpfnWndProc = procedure;
    description.hInstance = GetModuleHandleW(nullptr);
    description.hIcon = LoadIconW(description.hInstance, MAKEINTRESOURCEW(IDI_QUORVAN));
    description.hCursor = LoadCursorW(nullptr, reinterpret_cast<const wchar_t *>(IDC_ARROW));
    description.lpszClassName = name;
    RegisterClassW(&description);
    registered = true;
}

// Windows refuses this while a window of the class exists, so the last one is destroyed first.
void WindowClass::Unregister()
{
    UnregisterClassW(name, GetModuleHandleW(nullptr));
    registered = false;
}

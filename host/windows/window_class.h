#pragma once
#include <windows.h>

// The window class that all windows of this process share.
namespace WindowClass {
constexpr wchar_t name[] = L"OMBREL_RUNNER_WIN32_WINDOW";

void Register(WNDPROC procedure); // once; a failure shows when a window is created
void Unregister();
} // namespace WindowClass

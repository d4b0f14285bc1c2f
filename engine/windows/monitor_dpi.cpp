#include "host/engine.h"
#include <windows.h>

// Asked for at run time: before Windows 8.1 all monitors share one DPI.
unsigned dpiForMonitor(std::uintptr_t monitor)
{
    UINT x = 0;
    UINT y = 0;
    if (const HMODULE shcore = LoadLibraryW(L"Shcore.dll")) {
        using Ask = HRESULT(WINAPI *)(HMONITOR, int, UINT *, UINT *);
        constexpr int effectiveDpi = 0;
        void *const ask = reinterpret_cast<void *>(GetProcAddress(shcore, "GetDpiForMonitor"));
        const bool answered = ask && SUCCEEDED(reinterpret_cast<Ask>(ask)(reinterpret_cast<HMONITOR>(monitor),
                                                                          effectiveDpi, &x, &y));
        FreeLibrary(shcore);
        if (answered) return x;
    }
    const HDC screen = GetDC(nullptr);
    x = static_cast<UINT>(GetDeviceCaps(screen, LOGPIXELSX));
    ReleaseDC(nullptr, screen);
    return x;
}

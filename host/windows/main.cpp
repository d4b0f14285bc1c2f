#include "host/windows/command_line.h"
#include "host/windows/debug_console.h"
#include "host/windows/ombrel_window.h"
#include <objbase.h>

int WINAPI wWinMain(HINSTANCE, HINSTANCE, wchar_t *, int)
{
    // Started from a prompt, the program writes there; under a debugger it gets a console of its own.
    if (!AttachConsole(ATTACH_PARENT_PROCESS) && IsDebuggerPresent()) AttachDebugConsole();
    CoInitializeEx(nullptr, COINIT_APARTMENTTHREADED);

    OmbrelWindow window({"data", CommandLineArgumentsUtf8()});
    if (!window.CreateAt(L"Quorvan", {10, 10}, {1280, 720})) return 1;
    window.QuitOnDestroy(true);

    MSG message;
    while (GetMessageW(&message, nullptr, 0, 0) > 0) {
        TranslateMessage(&message);
        DispatchMessageW(&message);
    }
    CoUninitialize();
    return 0;
}

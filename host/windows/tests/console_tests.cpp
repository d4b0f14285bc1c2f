/*
 * Gives the process a new console, writes through std::cout and reads the text back from the
 * console's own buffer.
 */
#include "host/windows/debug_console.h"
#include "host/windows/tests/check.h"
#include "host/windows/tests/recording_engine.h"
#include <io.h>
#include <windows.h>

void testConsole()
{
    const std::string sent = "to the new console";
    // Keeps the old stderr, since AttachDebugConsole() redirects it and the checks below report
    // there.
    const int ours = _dup(_fileno(stderr));
    FreeConsole();
    AttachDebugConsole();
    std::cout << sent << std::flush;
    _dup2(ours, _fileno(stderr));

    const HANDLE console =
        CreateFileW(L"CONOUT$", GENERIC_READ | GENERIC_WRITE, FILE_SHARE_READ | FILE_SHARE_WRITE, nullptr,
                    OPEN_EXISTING, 0, nullptr);
    std::string shown(sent.size(), ' ');
    DWORD length = 0;
    // The text is the first in a fresh console, so it starts at cell 0, 0.
    ReadConsoleOutputCharacterA(console, shown.data(), static_cast<DWORD>(shown.size()), {0, 0}, &length);
    CHECK_EQUAL(shown, sent);
    CHECK_EQUAL(RecordingEngine::calls.size(), 1); // the engine follows, too
}

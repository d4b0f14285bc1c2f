/*
 * Runs the tests named on the command line in the order given and turns the shared failure count
 * into the exit code.
 */
#include "host/windows/tests/check.h"
#include <algorithm>
#include <string_view>
#include <windows.h>

void testConsole();
void testProgram();
void testScaling();
void testText();
void testTheme();
void testWindow();

struct Test {
    std::wstring_view name;
    void (*run)();
};

static constexpr Test tests[] = {
    {L"console", testConsole}, {L"program", testProgram}, {L"scaling", testScaling},
    {L"text", testText},       {L"theme", testTheme},     {L"window", testWindow},
};

// usage: host_tests test...
int wmain(int argc, wchar_t **argv)
{
    // Wine would wait for a window manager, and there is none.
    RegSetKeyValueW(HKEY_CURRENT_USER, L"Software\\Wine\\X11 Driver", L"Managed", REG_SZ, L"N", sizeof L"N");
    for (int i = 1; i < argc; ++i) {
        const auto test = std::ranges::find(tests, std::wstring_view(argv[i]), &Test::name);
        // An unknown name counts as a failure, but the names after it still run.
        CHECK(test != std::end(tests));
        if (test != std::end(tests)) test->run();
    }
    // Without names the result is 1 as well, so a run that tested nothing doesn't pass.
    return argc == 1 || failures > 0;
}

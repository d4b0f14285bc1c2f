/*
 * Checks whole runs of Quorvan.exe from outside, through the calls its recording engine leaves
 * behind. testProgram() covers the arguments, the plugins, the release at the end and the exit
 * codes; testScaling() compares the window's place and size with those expected for the DPI in the
 * registry.
 */
#include "host/windows/tests/check.h"
#include "host/windows/tests/program_run.h"
#include <algorithm>
#include <windows.h>

// The brackets make empty texts visible in a comparison: one empty text becomes "[]" and a line
// break, while no texts at all give an empty string.
static std::string lines(const std::vector<std::string> &texts)
{
    std::string joined;
    for (const std::string &text : texts)
        joined += '[' + text + "]\n";
    return joined;
}

void testProgram()
{
    // The quoted pair is one argument and "" an empty one. The lone surrogate \xD800 can't become
    // UTF-8 and arrives empty, too, but both keep their places in the list.
    const ProgramRun run =
        runProgram(L"first \"two words\" \"\" \xD800 \x0928\x092E\x0938\x094D\x0924\x0947 last");
    CHECK_EQUAL(run.exitCode, 0);
    CHECK_EQUAL(lines(run.callsOf("project")), "[data]\n");
    CHECK_EQUAL(lines(run.callsOf("argument")), "[first]\n[two words]\n[]\n[]\n[नमस्ते]\n[last]\n");
    CHECK_EQUAL(lines(run.callsOf("plugin")), "[deep_links DeepLinks]\n"
                                              "[cloud_database CloudDatabase]\n"
                                              "[connectivity Connectivity]\n"
                                              "[media_processing MediaProcessing]\n"
                                              "[file_dialogs FileDialogs]\n"
                                              "[cloud_core CloudCore]\n"
                                              "[document_scanning DocumentScanning]\n"
                                              "[serial_ports SerialPorts]\n"
                                              "[secure_storage SecureStorage]\n"
                                              "[geolocation Geolocation]\n"
                                              "[permissions Permissions]\n"
                                              "[bluetooth_printing BluetoothPrinting]\n"
                                              "[document_printing DocumentPrinting]\n"
                                              "[screen_information ScreenInformation]\n"
                                              "[sharing Sharing]\n"
                                              "[pdf_viewing PdfViewing]\n"
                                              "[system_tray SystemTray]\n"
                                              "[link_opener LinkOpener]\n"
                                              "[window_control WindowControl]\n");
    // Releasing the engine must be the last thing it notes before the process ends.
    CHECK_EQUAL(run.calls.back(), "released");
    CHECK_EQUAL(lines(runProgram().callsOf("argument")), "");

    SetEnvironmentVariableW(L"QUORVAN_NO_ENGINE", L"1");
    CHECK_EQUAL(runProgram().exitCode, 1);
    // Later runs inherit the environment, so the variable is removed again.
    SetEnvironmentVariableW(L"QUORVAN_NO_ENGINE", nullptr);
}

void testScaling()
{
    // The program asks for 10,10 and 1280x720 at 96 DPI. At 144 all lengths grow by 1.5; at 120
    // they grow by 1.25, and 12.5 is cut to 12.
    static constexpr struct {
        DWORD dpi;
        const char *window;
    } cases[] = {{96, "[10,10 1280x720]\n"}, {120, "[12,12 1600x900]\n"}, {144, "[15,15 1920x1080]\n"}};

    const wchar_t *const desktop = L"Control Panel\\Desktop", *const setting = L"LogPixels";
    DWORD dpi = 0, size = sizeof dpi;
    // LogPixels has to be stored before the test runs: a missing value leaves dpi at 0, which
    // matches no case.
    RegGetValueW(HKEY_CURRENT_USER, desktop, setting, RRF_RT_REG_DWORD, nullptr, &dpi, &size);
    const auto known = std::ranges::find(cases, dpi, [](const auto &scaled) { return scaled.dpi; });
    CHECK(known != std::end(cases));
    if (known != std::end(cases)) CHECK_EQUAL(lines(runProgram().callsOf("window")), known->window);
    RegDeleteKeyValueW(HKEY_CURRENT_USER, desktop, setting);
}

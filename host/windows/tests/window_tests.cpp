/*
 * Opens real windows in the test process with the recording engine behind them and drives them by
 * sent messages and by emptying the queue with handleMessages(). The engine's first frame waits in
 * that queue, so a window appears during the first handleMessages(). The recorded calls and the
 * preset answer are shared by the tests, so a test that sets the answer resets it. testTheme()
 * needs no window and works on the registry value.
 */
#include "host/windows/ombrel_window.h"
#include "host/windows/resource.h"
#include "host/windows/system_theme.h"
#include "host/windows/tests/check.h"
#include "host/windows/tests/recording_engine.h"
#include <algorithm>

static bool wasCalled(const char *call)
{
    return std::ranges::count(RecordingEngine::calls, call) > 0;
}

// Handles what is waiting. Returns whether the quit message was among it.
static bool handleMessages()
{
    MSG message;
    // PeekMessageW() returns at once when the queue is empty, but doesn't stop at WM_QUIT by
    // itself.
    while (PeekMessageW(&message, nullptr, 0, 0, PM_REMOVE)) {
        if (message.message == WM_QUIT) return true;
        DispatchMessageW(&message);
    }
    return false;
}

static bool childFills(const OmbrelWindow &window)
{
    RECT child{};
    GetWindowRect(GetWindow(window.Handle(), GW_CHILD), &child);
    // Both corners go from screen to client coordinates, as ClientArea() starts at 0,0.
    MapWindowPoints(nullptr, window.Handle(), reinterpret_cast<POINT *>(&child), 2);
    const RECT area = window.ClientArea();
    return EqualRect(&child, &area);
}

static void testAppearance()
{
    OmbrelWindow window({"data", {}});
    CHECK(window.CreateAt(L"Quorvan", {10, 10}, {1280, 720}));
    CHECK(FindWindowW(L"OMBREL_RUNNER_WIN32_WINDOW", L"Quorvan") == window.Handle());
    CHECK(GetClassLongPtrW(window.Handle(), GCLP_HICON) != 0);
    CHECK(childFills(window));
    CHECK(!IsWindowVisible(window.Handle()));
    handleMessages();
    CHECK(IsWindowVisible(window.Handle()));

    // The new size must reach the child through WM_SIZE during this call, without the queue.
    SetWindowPos(window.Handle(), nullptr, 0, 0, 701, 503, SWP_NOMOVE);
    CHECK(childFills(window));

    // 900 by 600 at 40,50: the window has to take this rectangle as it is, without scaling it
    // again.
    const RECT suggested{40, 50, 940, 650};
    SendMessageW(window.Handle(), WM_DPICHANGED, MAKEWPARAM(144, 144), reinterpret_cast<LPARAM>(&suggested));
    RECT taken{};
    GetWindowRect(window.Handle(), &taken);
    CHECK(EqualRect(&taken, &suggested));
    CHECK(childFills(window));
}

static void testFocus()
{
    OmbrelWindow window({"data", {}});
    window.CreateAt(L"Quorvan", {10, 10}, {640, 480});
    handleMessages();
    const HWND view = GetWindow(window.Handle(), GW_CHILD);
    // Takes the foreground away, so that the way back activates the window, which must put the
    // focus on the view and not on the frame.
    const HWND other = CreateWindowExW(0, L"STATIC", L"", WS_POPUP | WS_VISIBLE, 0, 0, 9, 9, nullptr, nullptr,
                                       nullptr, nullptr);
    SetForegroundWindow(other);
    CHECK(GetFocus() != view);
    SetForegroundWindow(window.Handle());
    CHECK(GetFocus() == view);
    DestroyWindow(other);
}

static void testEngineComesFirst()
{
    OmbrelWindow window({"data", {}});
    window.CreateAt(L"Quorvan", {10, 10}, {640, 480});
    handleMessages();
    SendMessageW(window.Handle(), WM_FONTCHANGE, 0, 0);
    CHECK(wasCalled("fonts"));

    // With an answer set, WM_CLOSE ends at the engine: SendMessageW() returns the 7 and the window
    // stays.
    RecordingEngine::answer = 7;
    CHECK_EQUAL(SendMessageW(window.Handle(), WM_CLOSE, 0, 0), 7);
    CHECK(IsWindow(window.Handle()));
    RecordingEngine::answer.reset();
    // Now WM_CLOSE destroys the window, and WM_DESTROY clears the handle before SendMessageW()
    // returns.
    SendMessageW(window.Handle(), WM_CLOSE, 0, 0);
    CHECK(!window.Handle());
    CHECK(wasCalled("released"));
}

static void testQuit()
{
    for (const bool quits : {false, true}) { // the second window needs the class again
        OmbrelWindow window({"data", {}});
        CHECK(window.CreateAt(L"Quorvan", {10, 10}, {640, 480}));
        window.QuitOnDestroy(quits);
        handleMessages();
        DestroyWindow(window.Handle());
        CHECK_EQUAL(handleMessages(), quits);
    }
    // Both window objects are gone, so the last destructor must have unregistered the class.
    WNDCLASSW description{};
    CHECK(!GetClassInfoW(GetModuleHandleW(nullptr), L"OMBREL_RUNNER_WIN32_WINDOW", &description));
}

void testWindow()
{
    testAppearance();
    testFocus();
    testEngineComesFirst();
    testQuit();
}

void testTheme()
{
    constexpr auto key = L"Software\\Microsoft\\Windows\\CurrentVersion\\Themes\\Personalize";
    const auto store = [&](DWORD type, DWORD value) {
        RegSetKeyValueW(HKEY_CURRENT_USER, key, L"AppsUseLightTheme", type, &value, sizeof value);
    };
    store(REG_DWORD, 0);
    CHECK(SystemWantsDark() == true);
    store(REG_DWORD, 1);
    CHECK(SystemWantsDark() == false);
    // The same four zero bytes as in the dark case, but of another type: that must count as
    // unknown.
    store(REG_BINARY, 0);
    CHECK(!SystemWantsDark());
    RegDeleteKeyValueW(HKEY_CURRENT_USER, key, L"AppsUseLightTheme");
    CHECK(!SystemWantsDark());
}

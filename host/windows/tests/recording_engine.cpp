/*
 * Plays the engine and the plugins in the host's tests and notes calls instead of doing their
 * work. create() notes the window and the project and makes a controller with a plain child window
 * as its view. The controller posts WM_APP to the host; when the message loop delivers it, the
 * frame callback runs and, if QUORVAN_RECORD is set, WM_CLOSE follows. The list of calls and the
 * preset answer are shared by all controllers in the process.
 */
#include "host/windows/tests/recording_engine.h"
#include "host/plugins.h"
#include <filesystem>
#include <fstream>
#include <utility>
#include <windows.h>

struct PluginRegistrar {
    std::string plugin;
};

std::vector<std::string> RecordingEngine::calls;
std::optional<std::intptr_t> RecordingEngine::answer;

void RecordingEngine::record(const std::string &call)
{
    calls.push_back(call);
    // The file is opened for appending and closed again with each call, so what is already noted
    // stays there even if the program breaks off.
    if (const wchar_t *file = _wgetenv(L"QUORVAN_RECORD"))
        std::ofstream(std::filesystem::path(file), std::ios::app) << call << '\n';
}

using RecordingEngine::record;

// An area from 10,10 to 1290,730 reads "10,10 1280x720".
static std::string text(const RECT &area)
{
    return std::to_string(area.left) + "," + std::to_string(area.top) + " " +
           std::to_string(area.right - area.left) + "x" + std::to_string(area.bottom - area.top);
}

class RecordingController : public ViewController {
public:
    RecordingController(int width, int height, HostWindow &host)
        : m_host(host),
          m_view(CreateWindowExW(0, L"STATIC", L"view", WS_CHILD | WS_VISIBLE, 0, 0, width, height,
                                 reinterpret_cast<HWND>(host.handle()), nullptr, nullptr, nullptr))
    {
        // Posted, not sent: the host can set its frame callback before its message loop delivers
        // this.
        host.post(WM_APP);
    }
    ~RecordingController() override { record("released"); }

    std::uintptr_t viewWindow() const override { return reinterpret_cast<std::uintptr_t>(m_view); }

    PluginRegistrar &registrarFor(const char *plugin) override
    {
        // One registrar serves all plugins, so a reference from an earlier call now carries the
        // new name.
        m_registrar.plugin = plugin;
        return m_registrar;
    }

    void setNextFrameCallback(std::function<void()> callback) override { m_nextFrame = std::move(callback); }
    void forceRedraw() override { record("redraw"); }
    void reloadSystemFonts() override { record("fonts"); }

    std::optional<std::intptr_t> handleTopLevelMessage(std::uintptr_t, unsigned message, std::uintptr_t,
                                                       std::intptr_t) override
    {
        if (message == WM_APP) {
            // The member is emptied before the callback runs, which keeps the rule that it is
            // called once.
            std::exchange(m_nextFrame, nullptr)();
            if (std::getenv("QUORVAN_RECORD")) m_host.post(WM_CLOSE);
            return 0;
        }
        // Empty unless a test sets it, so the window normally handles its messages itself.
        return RecordingEngine::answer;
    }

private:
    HostWindow &m_host;
    HWND m_view;
    PluginRegistrar m_registrar;
    std::function<void()> m_nextFrame;
};

std::unique_ptr<ViewController> ViewController::create(int width, int height, const EngineProject &project,
                                                       HostWindow &host)
{
    if (std::getenv("QUORVAN_NO_ENGINE")) return nullptr;
    RECT place{};
    GetWindowRect(reinterpret_cast<HWND>(host.handle()), &place);
    record("window " + text(place));
    record("project " + project.dataFolder);
    for (const std::string &argument : project.entrypointArguments)
        record("argument " + argument);
    return std::make_unique<RecordingController>(width, height, host);
}

void resyncOutputStreams()
{
    record("resync");
}

// The note joins the name the host asked for with the function it reached, as in "plugin
// deep_links DeepLinks", so a mixed-up pair in the host's table shows.
#define RECORDING_PLUGIN(Name)                                                                               \
    void register##Name(PluginRegistrar &registrar)                                                          \
    {                                                                                                        \
        record("plugin " + registrar.plugin + " " #Name);                                                    \
    }
RECORDING_PLUGIN(DeepLinks)
RECORDING_PLUGIN(CloudDatabase)
RECORDING_PLUGIN(Connectivity)
RECORDING_PLUGIN(MediaProcessing)
RECORDING_PLUGIN(FileDialogs)
RECORDING_PLUGIN(CloudCore)
RECORDING_PLUGIN(DocumentScanning)
RECORDING_PLUGIN(SerialPorts)
RECORDING_PLUGIN(SecureStorage)
RECORDING_PLUGIN(Geolocation)
RECORDING_PLUGIN(Permissions)
RECORDING_PLUGIN(BluetoothPrinting)
RECORDING_PLUGIN(DocumentPrinting)
RECORDING_PLUGIN(ScreenInformation)
RECORDING_PLUGIN(Sharing)
RECORDING_PLUGIN(PdfViewing)
RECORDING_PLUGIN(SystemTray)
RECORDING_PLUGIN(LinkOpener)
RECORDING_PLUGIN(WindowControl)

#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The UI engine as the host sees it. Plain C++: the host is built and tried without any UI toolkit.

struct EngineProject {
    std::string dataFolder;                       // beside the program; holds the application library
    std::vector<std::string> entrypointArguments; // UTF-8, without the program's name
};

struct PluginRegistrar; // a plugin's handle to the engine, see platform/qt/plugin_registrar.h

// The top-level window around the view.
class HostWindow {
public:
    virtual ~HostWindow() = default;
    virtual std::uintptr_t handle() const = 0;
    virtual void show() = 0;
    virtual void hide() = 0;
    virtual void focus() = 0;
    virtual void post(unsigned message) = 0; // comes back through handleTopLevelMessage()
    virtual void postQuit() = 0;             // ends the host's message loop
};

// Creating it starts the engine with one view, releasing it shuts both down.
class ViewController {
public:
    // A view inside the host's window; null when the engine or its view can't be made.
    static std::unique_ptr<ViewController> create(int width, int height, const EngineProject &project,
                                                  HostWindow &host);
    virtual ~ViewController() = default;

    virtual std::uintptr_t viewWindow() const = 0;
    virtual PluginRegistrar &registrarFor(const char *plugin) = 0;
    virtual void setNextFrameCallback(std::function<void()> callback) = 0; // called once
    virtual void forceRedraw() = 0;
    virtual void reloadSystemFonts() = 0;

    // Shows the engine a message of the top-level window before the host acts on it. An answer means:
    // handled.
    virtual std::optional<std::intptr_t> handleTopLevelMessage(std::uintptr_t window, unsigned message,
                                                               std::uintptr_t wparam,
                                                               std::intptr_t lparam) = 0;
};

unsigned dpiForMonitor(std::uintptr_t monitor);
void resyncOutputStreams(); // after the process got another console

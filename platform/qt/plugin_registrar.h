#pragma once
#include "platform/window_control.h"
#include <memory>

class QWindow;

// What the engine gives to each plugin. A plugin puts its service into platformServices().
struct PluginRegistrar {
    QWindow &view;                                // the parent of what a plugin shows
    std::unique_ptr<WindowControl> windowControl; // the engine's own, for the plugin that offers it
};

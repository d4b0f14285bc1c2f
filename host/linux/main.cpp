#include "engine/quick_view_controller.h"
#include "host/plugins.h"
#include "platform/freed_memory.h"

// The steps of the Windows host. The engine's view is the top-level window itself here.
int main(int argc, char **argv)
{
    shareFreedMemory();
    const EngineProject project{"data", {argv + 1, argv + argc}};
    const auto engine = QuickViewController::createTopLevel("Quorvan", {10, 10, 1280, 720}, project);
    if (!engine) return 1;
    RegisterAllPlugins(*engine);
    engine->setNextFrameCallback([&] { engine->window().show(); });
    engine->forceRedraw();
    return engine->run();
}

#pragma once
#include "host/engine.h"

// An engine without content that notes down what the host asks of it. Its first frame is ready when the
// host's message loop turns.
namespace RecordingEngine {
extern std::vector<std::string> calls;
extern std::optional<std::intptr_t> answer; // to each message of the top-level window

// The variable QUORVAN_RECORD names a file that gets the calls, too. The window is then closed after the
// first frame. With QUORVAN_NO_ENGINE the engine can't be made.
void record(const std::string &call);
} // namespace RecordingEngine

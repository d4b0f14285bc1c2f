#pragma once
#include <chrono>

// How a job ended on its way to a printer. The reason of a failure is in the log.
enum class PrintOutcome {
    HandedOver, // which is not yet printed: buffers and queues also take a job for a printer without paper
    NotSent,    // not a byte has left, so trying again can't print twice
    BrokeOff,   // some or all of it may have been printed
    MadeWay,    // the system's dialog has closed for a user who types on beneath it
};

// A job that moves no byte for so long has failed.
inline constexpr std::chrono::milliseconds printerPatience{10'000};

#pragma once
#include "platform/print_outcome.h"
#include <functional>
#include <string>
#include <vector>

// The spooler as the system offers it: its calls take as long as they like. Without Qt, so that the one of
// Windows can be tried under Wine.
class SystemSpooler {
public:
    // Asked before each piece of a job is written. False: nobody waits for the job any more, so it is
    // dropped.
    using MayWrite = std::function<bool()>;
    static constexpr std::size_t pieceSize = 4096;

    virtual ~SystemSpooler() = default;
    virtual std::vector<std::u16string> installedPrinters() const = 0;
    virtual PrintOutcome printRaw(const std::u16string &printer, std::string_view bytes,
                                  const MayWrite &mayWrite) const = 0;
};

#ifdef _WIN32
extern "C" __declspec(dllexport) SystemSpooler *makeSystemSpooler();
#else
extern "C" SystemSpooler *makeSystemSpooler();
#endif

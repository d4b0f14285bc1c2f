#include "host/windows/tests/check.h"
#include "platform/spooling/system_spooler.h"
#include <algorithm>
#include <fstream>
#include <memory>
#include <random>
#include <sstream>
#include <windows.h>

static std::string takePrinted(const std::string &file)
{
    for (int waited = 0; waited < 600 && !std::ifstream(file); ++waited)
        Sleep(100);
    std::ostringstream bytes;
    bytes << std::ifstream(file, std::ios::binary).rdbuf();
    std::remove(file.c_str());
    return bytes.str();
}

// Runs under platform/spooling/tests/with_cups, whose queues Wine offers as installed printers. A program of
// its own, because Wine looks for them as soon as the spooler's library is loaded.
int main()
{
    const char *printed = std::getenv("PRINTED_JOB");
    if (!printed) return 1;
    const std::unique_ptr<SystemSpooler> spooler(makeSystemSpooler());
    const auto goOn = [] { return true; };

    CHECK_EQUAL(std::ranges::count(spooler->installedPrinters(), u"Counter"), 1);
    CHECK(spooler->printRaw(u"Gone", "bill", goOn) == PrintOutcome::NotSent);
    CHECK(spooler->printRaw(u"", "bill", goOn) == PrintOutcome::NotSent);

    for (const std::size_t size : {2000, 8 << 20}) {
        std::string bytes(size, 0);
        std::ranges::generate(bytes, std::minstd_rand());
        CHECK(spooler->printRaw(u"Counter", bytes, goOn) == PrintOutcome::HandedOver);
        CHECK(takePrinted(std::string("Z:") + printed) == bytes);
    }
    CHECK(spooler->printRaw(u"Counter", "bill", [] { return false; }) == PrintOutcome::BrokeOff);
    return failures > 0;
}

#pragma once
#include <string>
#include <vector>

// What became of a run of Quorvan.exe, whose recording engine closes the window after its first frame.
struct ProgramRun {
    unsigned long exitCode = 0;
    std::vector<std::string> calls;

    std::vector<std::string> callsOf(const std::string &kind) const; // without the kind
};

ProgramRun runProgram(const std::wstring &arguments = {});

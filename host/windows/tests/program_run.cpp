/*
 * Starts the Quorvan.exe beside the test, waits for its end and gathers its exit code and the
 * calls its recording engine wrote to calls.txt. The file's path travels in QUORVAN_RECORD, which
 * the child inherits, so it is set before the process starts.
 */
#include "host/windows/tests/program_run.h"
#include <filesystem>
#include <fstream>
#include <windows.h>

static std::filesystem::path folderOfThisTest()
{
    wchar_t path[MAX_PATH];
    return std::filesystem::path(path, path + GetModuleFileNameW(nullptr, path, MAX_PATH)).parent_path();
}

std::vector<std::string> ProgramRun::callsOf(const std::string &kind) const
{
    std::vector<std::string> found;
    // For the kind "argument" the call "argument first" gives "first". The space keeps a kind from
    // matching the beginning of a longer word.
    for (const std::string &call : calls)
        if (call.starts_with(kind + ' ')) found.push_back(call.substr(kind.size() + 1));
    return found;
}

ProgramRun runProgram(const std::wstring &arguments)
{
    const std::filesystem::path record = folderOfThisTest() / L"calls.txt";
    // Calls are appended to the file, so those of an earlier run must go first.
    std::filesystem::remove(record);
    SetEnvironmentVariableW(L"QUORVAN_RECORD", record.c_str());

    ProgramRun run;
    // CreateProcessW() may change the command line in place, hence a writable string.
    std::wstring command = L'"' + (folderOfThisTest() / L"Quorvan.exe").native() + L"\" " + arguments;
    STARTUPINFOW start{};
    start.cb = sizeof start;
    PROCESS_INFORMATION process{};
    if (!CreateProcessW(nullptr, command.data(), nullptr, nullptr, FALSE, 0, nullptr, nullptr, &start,
                        &process))
        throw std::runtime_error("Quorvan.exe doesn't start");
    WaitForSingleObject(process.hProcess, INFINITE);
    GetExitCodeProcess(process.hProcess, &run.exitCode);
    CloseHandle(process.hThread);
    CloseHandle(process.hProcess);

    std::ifstream calls(record);
    for (std::string call; std::getline(calls, call);)
        run.calls.push_back(call);
    return run;
}

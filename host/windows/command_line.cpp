/*
 * Splits the process's command line by the Windows rules and turns each argument after the
 * program's name into UTF-8.
 */
#include "host/windows/command_line.h"
#include <windows.h>
// after windows.h
#include <shellapi.h>

std::vector<std::string> CommandLineArgumentsUtf8()
{
    int count = 0;
    wchar_t **const arguments = CommandLineToArgvW(GetCommandLineW(), &count);
    if (!arguments) return {};

    std::vector<std::string> converted;
    for (int i = 1; i < count; ++i)
        converted.push_back(Utf16ToUtf8(arguments[i]));
    // The array and its strings are one block that the caller must free.
    LocalFree(arguments);
    return converted;
}

std::string Utf16ToUtf8(const wchar_t *text)
{
    if (!text) return {};
    // Length -1 counts the terminator, too: "₹ 5" takes 5 bytes and gives 6. Invalid text gives 0
    // and empty text 1, and both lead to an empty result.
    const int withTerminator =
        WideCharToMultiByte(CP_UTF8, WC_ERR_INVALID_CHARS, text, -1, nullptr, 0, nullptr, nullptr);
    if (withTerminator <= 1) return {};

    std::string converted(static_cast<std::size_t>(withTerminator - 1), '\0');
    const int written =
        WideCharToMultiByte(CP_UTF8, WC_ERR_INVALID_CHARS, text, static_cast<int>(wcslen(text)),
                            converted.data(), static_cast<int>(converted.size()), nullptr, nullptr);
    return written > 0 ? converted : std::string();
}

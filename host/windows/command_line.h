#pragma once
#include <string>
#include <vector>

// The arguments of this process, without the program's name. One that is no valid text is empty.
std::vector<std::string> CommandLineArgumentsUtf8();

std::string Utf16ToUtf8(const wchar_t *text); // empty for invalid text, too

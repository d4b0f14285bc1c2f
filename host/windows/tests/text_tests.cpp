/*
 * Converts UTF-16 samples and compares the bytes: a surrogate pair becomes one character, while
 * half a pair makes the whole text empty.
 */
#include "host/windows/command_line.h"
#include "host/windows/tests/check.h"

void testText()
{
    static constexpr struct {
        const wchar_t *utf16;
        const char *utf8;
    } cases[] = {
        {nullptr, ""},
        {L"", ""},
        {L"two words", "two words"},
        {L"\x20B9 5", "₹ 5"},
        {L"\xD83D\xDE00", "😀"},
        {L"a\xD83D", ""},
        {L"\xDE00", ""},
    };
    for (const auto &[utf16, utf8] : cases)
        CHECK_EQUAL(Utf16ToUtf8(utf16), utf8);
}

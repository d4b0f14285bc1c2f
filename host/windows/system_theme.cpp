/*
 * Reads the current user's theme preference from the registry; a missing value or one that is no
 * DWORD gives no answer.
 */
#include "host/windows/system_theme.h"
#include <windows.h>

std::optional<bool> SystemWantsDark()
{
    DWORD light = 0;
    DWORD size = sizeof light;
    const LSTATUS status =
        RegGetValueW(HKEY_CURRENT_USER, L"Software\\Microsoft\\Windows\\CurrentVersion\\Themes\\Personalize",
                     L"AppsUseLightTheme", RRF_RT_REG_DWORD, nullptr, &light, &size);
    if (status != ERROR_SUCCESS) return std::nullopt;
    return light == 0;
}

#pragma once
#include <optional>

// Whether the user wants dark programs; unknown on systems that don't offer the choice.
std::optional<bool> SystemWantsDark();

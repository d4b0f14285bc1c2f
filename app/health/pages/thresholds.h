#pragma once
#include "health/blocks/health_block.h"
#include <optional>

// From where on a figure warns.
namespace healthLimits {
inline HealthTone tempColor(std::optional<double> celsius)
{
    using enum HealthTone;
    if (!celsius) return Secondary;
    return *celsius > 80 ? Red : *celsius > 70 ? Yellow : *celsius > 55 ? Orange : Green;
}

// Of a core or a file system.
inline HealthTone loadColor(std::optional<double> percent)
{
    using enum HealthTone;
    if (!percent) return Secondary;
    return *percent > 80 ? Red : *percent > 60 ? Yellow : Green;
}

inline HealthTone processColor(double cpuPercent)
{
    using enum HealthTone;
    return cpuPercent > 50 ? Red : cpuPercent > 20 ? Yellow : Primary;
}
} // namespace healthLimits

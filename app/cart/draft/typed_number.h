#pragma once
#include <QString>
#include <cmath>
#include <optional>

// Qt also reads "nan" and "inf", which would spread to every total.
inline std::optional<double> typedNumber(const QString &text)
{
    bool isNumber = false;
    const double number = text.toDouble(&isNumber);
    return isNumber && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

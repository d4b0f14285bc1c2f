#pragma once
#include <QString>

// "Neem soap 125 g": without its variant, it would look like the soap of 75 g.
inline QString fullProductName(const QString &product, const QString &variant)
{
    return QString(product + u' ' + variant).simplified();
}

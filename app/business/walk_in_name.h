#pragma once
#include <QString>

// Bills are saved with it for a customer of whom nothing is known.
inline const QString walkInName = QStringLiteral("Walk In Customer");

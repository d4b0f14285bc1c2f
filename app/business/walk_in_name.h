#pragma once
#include "core/translation_service.h"

// Bills are saved with it for a customer of whom nothing is known.
inline const QString walkInName = QStringLiteral("Walk In Customer");

// The last is how a bill is read that has no name.
inline bool namesNobody(const QString &name)
{
    return name.isEmpty() || name == walkInName || name == QStringLiteral("Cash");
}

// On screen it is said in the user's language.
inline QString shownPartyName(const QString &name)
{
    return name == walkInName ? qsTr("walkinparty") : name;
}

#pragma once
#include "core/translation_service.h"

// Bills are saved with it for a customer of whom nothing is known.
inline const QString walkInName = QStringLiteral("Walk In Customer");

// On screen it is said in the user's language.
inline QString shownPartyName(const QString &name)
{
    return name == walkInName ? qsTr("walkinparty") : name;
}

#include "cart/scanning/hand_deed.h"
#include "navigation/kept_keys.h"
#include "scanner/refused_scan.h"

QStringList namesIn(const QList<HandDeed> &deeds)
{
    QStringList names;
    QString typed;
    const auto endName = [&] {
        const QString name = std::exchange(typed, {}).trimmed();
        if (std::ranges::any_of(name, [](QChar letter) { return letter.isLetter(); })) names += name;
    };
    for (const HandDeed &deed : deeds) {
        if (deed.key && typesText(*deed.key)) {
            typed += deed.key->text();
            continue;
        }
        endName();
        if (!deed.code.isEmpty()) names += scannedThing(deed.code);
    }
    endName();
    names.removeDuplicates();
    return names;
}

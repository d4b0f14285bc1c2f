#include "components/fields/input_rules.h"
#include <QValidator>

QString InputRules::allowed(QObject *rules, QString typed, const QString &before)
{
    const auto *validator = qobject_cast<const QValidator *>(rules);
    int position = int(typed.size());
    if (!validator || typed.isEmpty()) return typed;
    return validator->validate(typed, position) == QValidator::Invalid ? before : typed;
}

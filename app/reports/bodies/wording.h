#pragma once
#include "core/formats/money.h"
#include "core/translation_service.h"
#include <QDate>
#include <QLocale>

// What fills the placeholder of a text: qsTr("reportunits", count(3)).
namespace wording {
inline QVariantMap count(double number)
{
    return {{"count", Money::quantity(number)}};
}

inline QVariantMap amount(double rupees)
{
    return {{"amount", Money::inr(rupees)}};
}

inline QString fmtDisplayDate(QDate date) // "05 Aug 2026", or nothing
{
    return QLocale::c().toString(date, u"dd MMM yyyy");
}

inline QString dotted(QStringList texts) // those that are there
{
    texts.removeAll(QString());
    return texts.join(u" • ");
}
} // namespace wording

/*
 * Keeps the chosen label size in the preferences as text such as "50x25" and turns a size into an
 * exact page size in millimetres.
 */
#include "catalogue/labels/label_roll.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"

using namespace Qt::StringLiterals;

static const QString preference = u"barcode_roll_size"_s;

static QString nameOf(LabelRoll roll)
{
    return u"%1x%2"_s.arg(roll.width).arg(roll.height);
}

LabelRoll LabelRoll::remembered()
{
    for (const LabelRoll roll : all())
        if (nameOf(roll) == PrefUtils::store().value(preference).toString()) return roll;
    // A missing or unknown name matches none of all(), which leaves the default of 50 by 25.
    return {};
}

void LabelRoll::remember() const
{
    PrefUtils::store().set(preference, nameOf(*this));
}

QPageSize LabelRoll::pageSize() const
{
    return QPageSize(QSizeF(width, height), QPageSize::Millimeter, {}, QPageSize::ExactMatch);
}

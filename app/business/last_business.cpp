#include "business/last_business.h"
#include "business/mybusiness_datum.h"
#include "core/pages/errand.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

static const QString nameKey = u"lastSelectedBusinessName"_s; // it may be in no list any more
static int visited = 0;

int LastBusiness::id()
{
    return PrefUtils::getLastSelectedBusinessId().toInt();
}

// Where it never could work, there is nothing to lose.
void LastBusiness::remember(const MybusinessDatum &business, bool mayWorkThere)
{
    if (mayWorkThere) visited = 0;
    if (!mayWorkThere && business.businessId == id()) return; // lost, and not told yet
    PrefUtils::setLastSelectedBusinessId(QString::number(business.businessId));
    PrefUtils::store().set(nameKey, mayWorkThere ? business.bussinessName : QString());
}

void LastBusiness::forget()
{
    PrefUtils::store().remove(nameKey);
}

void LastBusiness::visit(int id)
{
    visited = id;
}

bool LastBusiness::isVisited(int id)
{
    return id && id == visited;
}

bool LastBusiness::isLost(const MybusinessDatum &next)
{
    return id() != next.businessId && !PrefUtils::store().value(nameKey).toString().isEmpty();
}

Answer LastBusiness::tellLoss(const MybusinessDatum &next, bool mayWorkThere)
{
    const QString lost = PrefUtils::store().value(nameKey).toString();
    QStringList message;
    if (mayWorkThere) message += qsTr("worksinbusiness", {{"business", next.bussinessName}});
    if (UnfinishedWork::isUnsaved()) message += qsTr("unsavedcloses");
    Errand::begin();
    return dialogs::answerTo({.title = qsTr("businesslost", {{"business", lost}}),
                              .message = message.join(u' '),
                              .confirm = qsTr("ok"),
                              .isNews = true});
}

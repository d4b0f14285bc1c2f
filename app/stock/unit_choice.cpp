#include "stock/unit_choice.h"
#include "business/add_busines_provider.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/unit_master_list.h"

QCoro::Task<void> UnitChoice::save(QVariantMap changes)
{
    if (!business->id()) co_return utils::showWarning(qsTr("nobusinessselected"));
    // The server takes the whole choice, and another till may have changed it since.
    const QPointer self = this;
    const Loading loading = dialogs::showLoading();
    if (!co_await unitMasterList->load()) co_return utils::showWarning(unitMasterList->failure());
    QList<int> unitIds;
    QVariantList units;
    for (const UniListDatum &unit : unitMasterList->rows()) {
        if (!changes.value(QString::number(unit.id), unit.isMapped()).toBool()) continue;
        unitIds.append(unit.id);
        units.append(QVariant::fromValue(unit));
    }
    if (co_await unitMasterList->setUnitMap(unitIds) && self) ThisPage::close(this, units);
}

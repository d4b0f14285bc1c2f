#include "business/pos_tabs.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"

void PosTabs::pospermission()
{
    QList<PosScreen> permitted = business->id() ? posSubModuleScreens() : QList<PosScreen>();
    permitted.removeIf([](const PosScreen &screen) {
        return !permissionProvider->hasSubPermission(business->selectedBusiness(), screen.subModuleId);
    });
    replaceRows(permitted);
    Q_EMIT currentIndexChanged();
}

void PosTabs::clear()
{
    RowList::clear();
}

void PosTabs::setCurrentIndex(int index)
{
    m_current = rows().value(index).subModuleId;
    Q_EMIT currentIndexChanged();
}

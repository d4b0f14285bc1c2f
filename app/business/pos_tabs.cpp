#include "business/pos_tabs.h"
#include "business/add_busines_provider.h"

void PosTabs::pospermission()
{
    if (count()) m_current = rows()[currentIndex()].subModuleId; // also one that nobody has chosen
    replaceRows(permittedEntries(PosEntry::Place::Tab, business->selectedBusiness()));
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

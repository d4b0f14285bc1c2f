#pragma once
#include "business/business_list.h"
#include "core/provider.h"
#include "stock/records/uni_list_datum.h"

class UnitMasterList;
inline constexpr Provider<UnitMasterList> unitMasterList;

// All units there are, and which of them the selected business works with. Whoever needs them calls
// loadOnce().
class UnitMasterList : public QUORVAN_LIST(BusinessList<UniListDatum, &UniListDatum::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(RowListModel *unitList READ unitList CONSTANT)
public:
    QUORVAN_PROVIDED(UnitMasterList, unitMasterList)

    QCoro::Task<bool> getunit_list() { return load(); }
    Model *unitList() { return &m_unitList; } // the business's own

    // Saves the whole choice, and tells the user how it ended.
    QCoro::Task<bool> setUnitMap(QList<int> unitIds);

private:
    UnitMasterList();
    void pickOwnUnits();

    Model m_unitList{this};
};

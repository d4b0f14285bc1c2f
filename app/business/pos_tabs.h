#pragma once
#include "business/business_part.h"
#include "business/pos_entries.h"
#include "core/lists/row_list.h"

// The tabs of the point-of-sale listing: the screens of the sub-modules that this device may use.
class PosTabs : public RowList<PosEntry, &PosEntry::subModuleId>, public BusinessPart {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int currentIndex READ currentIndex WRITE setCurrentIndex NOTIFY currentIndexChanged)
public:
    void pospermission(); // follows the selected business and this device's rights
    void clear() override;

    int currentIndex() const { return qMax(0, indexOf(m_current)); }
    void setCurrentIndex(int index);

Q_SIGNALS:
    void currentIndexChanged();

private:
    int m_current = 0; // its sub-module: the tab stays the same one while others come and go
};

#pragma once
#include "business/business_part.h"
#include "core/provider.h"

class LastProduct;
inline constexpr Provider<LastProduct> lastProduct;

// What the next new product begins with: it is often of the same kind as the one before.
class LastProduct : public QObject, public BusinessPart {
public:
    QString unitId;
    QString gstSlab;
    QStringList openSections;

    void clear() override
    {
        unitId.clear();
        gstSlab.clear();
        openSections.clear();
    }
};

#include "business/new_product.h"
#include "business/add_busines_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static QCoro::Task<void> offerCategories()
{
    const QVariant agreed = co_await dialogs::childbottomsheet(u"MultiActionBottomSheet"_s,
                                                               {{u"message"_s, qsTr("businessmapalert")}});
    if (agreed.toBool()) panelNavProvider->push(u"ServiceCategory"_s);
}

bool mayBeginProduct()
{
    if (!business->selectedBusiness().categoryMappings.isEmpty()) return true;
    offerCategories();
    return false;
}

#include "cart/scanning/what_is_on_top.h"
#include "cart/draft/bill_draft.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static bool worksOn(const OpenPage *page, QStringView name, const BillDraft *draft)
{
    return page && page->name() == name && page->properties().value(u"draft"_s).value<QObject *>() == draft;
}

bool isEditorOnTop(const QQuickItem *inEditor, const BillDraft *draft)
{
    const bool isMainScreenCovered = rootNavigator->stack().size() > 1;
    const OpenPage *top = isMainScreenCovered ? rootNavigator->current() : panelNavProvider->top();
    if (worksOn(top, u"InvoiceProductList", draft)) return true;
    return inEditor->isVisible() && (!top || top == ThisPage::of(inEditor));
}

const OpenPage *topSheet()
{
    const ObjectList *sheets = openDialogs->sheets();
    const int count = sheets->rowCount();
    return count > 0 ? sheets->index(count - 1).data(Qt::UserRole).value<OpenPage *>() : nullptr;
}

int productOfSerialSheet(const BillDraft *draft)
{
    const OpenPage *sheet = topSheet();
    return worksOn(sheet, u"ItemSerialNo", draft) ? sheet->properties().value(u"stockId"_s).toInt() : 0;
}

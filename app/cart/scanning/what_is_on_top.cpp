#include "cart/scanning/what_is_on_top.h"
#include "cart/draft/bill_draft.h"
#include "core/pages/this_page.h"
#include "navigation/focused_text_field.h"
#include "navigation/newest_page.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static bool worksOn(const OpenPage *page, QStringView name, const BillDraft *draft)
{
    return page && page->name() == name && page->properties().value(u"draft"_s).value<QObject *>() == draft;
}

bool isEditorOnTop(const QQuickItem *inEditor, const BillDraft *draft)
{
    return worksOn(newestPage(), u"InvoiceProductList", draft) || isOnNewestPage(inEditor);
}

bool isTypedIn(const QQuickItem *inEditor, const BillDraft *draft)
{
    const QQuickItem *field = focusedTextField();
    if (!field) return false;
    const OpenPage *page = ThisPage::of(field);
    return worksOn(page, u"InvoiceProductList", draft) ||
           (inEditor->isVisible() && page == ThisPage::of(inEditor));
}

#include "cart/scanning/what_is_on_top.h"
#include "cart/draft/bill_draft.h"
#include "core/pages/this_page.h"
#include "navigation/focused_text_field.h"
#include "navigation/newest_page.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static bool isPickerOf(const BillDraft *draft, const OpenPage *page)
{
    return page && page->name() == u"InvoiceProductList" &&
           page->properties().value(u"draft"_s).value<QObject *>() == draft;
}

bool isEditorOnTop(const QQuickItem *inEditor, const BillDraft *draft)
{
    return isPickerOf(draft, newestPage()) || isOnNewestPage(inEditor);
}

bool isTypedIn(const QQuickItem *inEditor, const BillDraft *draft)
{
    const QQuickItem *field = focusedTextField();
    if (!field) return false;
    const OpenPage *page = ThisPage::of(field);
    return isPickerOf(draft, page) || (inEditor->isVisible() && page == ThisPage::of(inEditor));
}

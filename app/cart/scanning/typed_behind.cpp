#include "cart/scanning/typed_behind.h"
#include "core/pages/this_page.h"
#include "navigation/focused_text_field.h"
#include <QGuiApplication>
#include <QQuickItem>

using namespace Qt::StringLiterals;

QQuickItem *countField()
{
    auto *holder = qobject_cast<QQuickItem *>(QGuiApplication::focusObject());
    if (!holder) return nullptr;
    const OpenPage *page = takesText(holder) ? ThisPage::of(holder) : nullptr;
    const bool counts = page ? page->name() == u"InvoiceProductList" || page->name() == u"ItemBatchNo"
                             : holder->property("takesCount").toBool();
    return counts ? holder : nullptr;
}

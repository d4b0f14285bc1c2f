#include "cart/scanning/typed_behind.h"
#include "core/next_signal.h"
#include "core/pages/this_page.h"
#include "dialogs/top_sheet.h"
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

QCoro::Task<void> typeBehindCode(KeptKeys typed)
{
    if (typed.isEmpty()) co_return;
    while (topSheet() && topSheet()->name() == u"ItemBatchNo" && !countField()) // it has just been opened
        co_await nextSignal(qGuiApp, &QGuiApplication::focusObjectChanged);
    typed.typeInto(countField);
}

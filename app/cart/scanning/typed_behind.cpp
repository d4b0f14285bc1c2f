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

QCoro::Task<void> typeCount(int count)
{
    while (topSheet() && topSheet()->name() == u"ItemBatchNo" && !countField()) // it has just been opened
        co_await nextSignal(qGuiApp, &QGuiApplication::focusObjectChanged);
    for (const QChar digit : QString::number(count)) {
        QKeyEvent key(QEvent::KeyPress, 0, Qt::NoModifier, digit);
        if (QQuickItem *holder = countField()) QCoreApplication::sendEvent(holder, &key);
    }
}

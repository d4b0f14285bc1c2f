// What a key in a quantity field costs, up to the drawn frame, on a bill of 200 lines and on one of 5.
#include "cart/draft/bill_draft.h"
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"
#include <QQuickItem>
#include <QTest>

using namespace Qt::StringLiterals;

static BillDraft *draftOf(const TestWindow &window)
{
    const QQuickItem *item = window.find(qsTr("noitemsadded"));
    while (!item->property("draft").isValid())
        item = item->parentItem();
    return item->property("draft").value<BillDraft *>();
}

static double keyPress(TestWindow &window, BillDraft *draft, int lines)
{
    for (int id = lines; id > 1; --id)
        draft->setBillQty(id, 1);
    draft->setBillQty(1, 77);
    QTest::qWait(1000); // until it has scrolled there
    window.click(u"77"_s);

    const auto press = [&] {
        const double before = draft->itemSubtotal();
        window.press(draft->line(1)->quantity() == 77 ? Qt::Key_Plus : Qt::Key_Minus);
        if (draft->itemSubtotal() == before) qFatal("nothing has changed");
        drawNow(window);
    };
    return timeAfter([] { QCoreApplication::processEvents(); }, press, 201);
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);

    QList<StockListDatum> records;
    for (int id = 1; id <= 200; ++id)
        records.append(
            {.stockId = id, .salePrice = 10, .gstPercent = 5, .productName = u"Product %1"_s.arg(id)});
    stock->model()->replaceRows(records);

    TestWindow window({400, 600});
    rootNavigator->push(u"NewInvoiceTab"_s);
    BillDraft *draft = draftOf(window);
    const double few = keyPress(window, draft, 5);
    const double many = keyPress(window, draft, 200);
    std::printf("a key in a quantity field with 200 lines, in ms: %.1f\n", many / 1e6);
    printRatio("that key to one with 5 lines", many, few);
}

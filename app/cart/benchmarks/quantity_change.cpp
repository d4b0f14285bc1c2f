// What a change of a quantity costs on a bill of 20 lines, in a shop of 100,000 products and in one of 1,000.
#include "cart/draft/line_watch.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include <QCoreApplication>

constexpr int Lines = 20;

// With the rows of a picker looking on, and an editor that reads the subtotal.
static double changing(int products, int from, int to)
{
    QList<StockListDatum> records;
    for (int id = 1; id <= products; ++id)
        records.append({.stockId = id, .salePrice = 10, .units = {{.unitId = 1}, {.unitId = 2}}});
    stock->model()->replaceRows(records);

    BillDraft draft;
    LineWatch rows[Lines];
    for (int line = 0; line < Lines; ++line) {
        rows[line].setDraft(&draft);
        rows[line].setStockId(products - line * (products / Lines));
        draft.setBillQty(rows[line].stockId(), 1);
    }
    double subtotal = 0;
    QObject::connect(&draft, &BillDraft::lineChanged, [&] { subtotal = draft.itemSubtotal(); });
    const auto changes = [&] {
        for (int time = 0; time < 200; ++time)
            if (!draft.setBillQty(products, time % 2 ? from : to)) qFatal("nothing has changed");
    };
    return timeOf(changes, 101);
}

int main(int count, char **arguments)
{
    const QCoreApplication application(count, arguments);
    printRatio("a quantity change with 100,000 products to one with 1,000", changing(100'000, 1, 2),
               changing(1000, 1, 2));
    printRatio("a line that goes and comes with 100,000 products to one with 1,000", changing(100'000, 1, 0),
               changing(1000, 1, 0));
    appContainer.clear();
}

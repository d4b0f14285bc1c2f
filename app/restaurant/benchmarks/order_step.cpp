// What one more portion costs, up to the drawn frame, on a menu of 100,000 products and on one of 100.
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/restaurant_provider.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/window_benchmark.h"
#include <QTest>

using namespace Qt::StringLiterals;

static constexpr int guest = 1;

static double step(TestWindow &window, int products)
{
    QList<StockListDatum> records;
    for (int id = 1; id <= products; ++id)
        records.append(
            {.stockId = id, .productId = id, .salePrice = 10, .productName = u"Dish %1"_s.arg(id)});
    stock->model()->replaceRows(records);
    guestOrders->clear();
    rootNavigator->replaceAll(u"TakeOrderView"_s, {{u"guestId"_s, guest}});
    QTest::qWait(1000); // until the page has come to rest
    window.press(Qt::Key_Down);

    const auto press = [&] {
        const int before = portionsOf(guestOrders->of(guest).lines);
        window.press(Qt::Key_Return);
        if (portionsOf(guestOrders->of(guest).lines) != before + 1) qFatal("no portion was added");
        drawNow(window);
    };
    return timeAfter([] { QCoreApplication::processEvents(); }, press, 201);
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    RestrotableDatum table;
    table.id = 1;
    table.guests.emplaceBack().id = guest;
    restaurantProvider->tableList()->model()->replaceRows({table});

    TestWindow window({1000, 720});
    const double few = step(window, 100);
    const double many = step(window, 100'000);
    std::printf("a quantity step with 100,000 products, in ms: %.1f\n", many / 1e6);
    printRatio("that step to one with 100 products", many, few);
}

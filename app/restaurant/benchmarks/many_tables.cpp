// What it costs to open the floor, up to the drawn frame, and to hear of a change there, with 300 tables and
// with 12.
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "restaurant/restaurant_provider.h"
#include "testing/benchmark.h"
#include "testing/window_benchmark.h"

using namespace Qt::StringLiterals;

static void furnish(int tables)
{
    QList<RestrotableDatum> rows(tables);
    for (int id = 1; RestrotableDatum & table : rows) {
        table.id = id;
        table.tableName = u"Table %1"_s.arg(id);
        table.capacity = 4;
        table.guests.emplaceBack().id = id++;
    }
    restaurantProvider->tableList()->model()->replaceRows(rows);
}

static double open(TestWindow &window, int tables)
{
    furnish(tables);
    const auto close = [] {
        rootNavigator->reset();
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QCoreApplication::processEvents();
    };
    const auto show = [&] {
        rootNavigator->push(u"RestroTable"_s);
        drawNow(window);
    };
    const double time = timeAfter(close, show, 5);
    if (!window.find(u"Table 1"_s)) qFatal("no table is shown");
    return time;
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    TestWindow window({460, 720});
    open(window, 12); // the first one is slower
    const double few = open(window, 12);
    const double many = open(window, 300);
    std::printf("opening the floor with 300 tables, in ms: %.0f\n", many / 1e6);
    printRatio("that to opening it with 12", many, few);
}

// What it costs to open the product editor and to apply a save, with 100,000 products in the list and with
// 100.
#include "business/add_busines_provider.h"
#include "catalogue/saving/saved_product.h"
#include "core/clock.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static constexpr int rice = 1;

struct Times {
    double open;
    double edit;
    double add;
};

static void fillList(int count)
{
    const StockListDatum real = *stock->find(rice);
    QList<StockListDatum> records(count, real);
    for (int row = 0; row < count; ++row)
        records[row].stockId = row == count / 2 ? rice : 1000 + row;
    stock->model()->replaceRows(records);
    stock->find(rice);
}

static Reply saved(int stockId, int price)
{
    const QJsonObject record{{u"stock_id"_s, stockId},
                             {u"product_id"_s, stockId},
                             {u"product_name"_s, u"Rice"_s},
                             {u"sale_price"_s, price}};
    return Reply(Reply::Answered, QJsonObject{{u"data"_s, QJsonObject{{u"stock"_s, record}}}});
}

static Times measure(TestWindow &window, int count)
{
    static int number = 1'000'000;
    fillList(count);
    const auto close = [&] {
        if (const QQuickItem *button = window.find(qsTr("save"))) ThisPage::close(button);
        QTest::qWait(400);
    };
    const auto open = [&] {
        Clock::stopAt(Clock::now() + 1000); // no double click
        rootNavigator->push(u"PeekBottomSheet"_s, {{u"editor"_s, QVariantMap{{u"stockId"_s, rice}}}});
        while (!window.find(qsTr("save")))
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        drawNow(window);
    };
    const auto apply = [](int stockId) {
        ++number;
        takeSavedProduct(saved(stockId ? stockId : number, number), stockId);
        if (!stock->find(stockId ? stockId : number)) qFatal("it is not in the list");
    };
    const Times times{timeAfter(close, open), timeOf([&] { apply(rice); }), timeOf([&] { apply(0); })};
    close();
    return times;
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    if (!signIn() || !await(business->MyBusineesList()) || !await(stock->load())) qFatal("no shop");

    TestWindow window({600, 720});
    const Times few = measure(window, 100), many = measure(window, 100'000);
    std::printf("with 100,000 products, in ms: opening %.1f, applying an edit %.2f, a new product %.2f\n",
                many.open / 1e6, many.edit / 1e6, many.add / 1e6);
    printRatio("opening the editor and applying an edit, with 100,000 products to 100", many.open + many.edit,
               few.open + few.edit);
    printRatio("the same with a new product", many.open + many.add, few.open + few.add);
}

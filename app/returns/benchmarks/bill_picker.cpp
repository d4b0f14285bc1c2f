// What a key in the bill picker costs, up to the drawn frame, among 1,000 bills and among 20.
#include "business/add_busines_provider.h"
#include "dialogs/dialogs.h"
#include "returns/sheets/original_bills.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"
#include <QQuickItem>
#include <QTest>

using namespace Qt::StringLiterals;

static double typeAmong(int count, OriginalBills &bills, TestWindow &window)
{
    QList<OriginalBill> rows(count, bills.rows().first());
    for (int id = 0; OriginalBill & bill : rows)
        bill.id = ++id;
    bills.model()->replaceRows(rows);

    const auto key = [&] {
        window.type(u"0"_s); // every order id has it
        drawNow(window);
    };
    const double time = timeAfter([&] { window.press(Qt::Key_Backspace); }, key, 5);
    if (bills.found()->query() != u"0" || bills.found()->count() != count) qFatal("nothing was searched");
    return time;
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    if (!signIn() || !await(business->MyBusineesList())) qFatal("no shop");
    business->setSelectedBusiness(1);

    TestWindow window({460, 720});
    dialogs::childbottomsheet(u"OriginalBillPickerSheet"_s);
    const QQuickItem *item = nullptr;
    if (!QTest::qWaitFor([&] { return item = window.find(u"SKS-4"_s); })) qFatal("no bill");
    OriginalBills *bills = nullptr;
    while (!(bills = item->findChild<OriginalBills *>()))
        item = item->parentItem();

    double few = 0, many = 0;
    for (int turn = 0; turn < 8; ++turn) { // by turns: the first rounds of a run are slower
        few += typeAmong(20, *bills, window);
        many += typeAmong(1000, *bills, window);
    }
    printRatio("a key among 1,000 bills to one among 20", many, few);
}

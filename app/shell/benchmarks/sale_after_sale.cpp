// A long day at the counter, by keys alone, in one window.
#include "business/add_busines_provider.h"
#include "business/tests/till_settings.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"
#include <malloc.h>

using namespace Qt::StringLiterals;

constexpr int EarlierBills = 1000;
constexpr int Sales = 500;
constexpr int Products = 1500; // so many that new bills make the till read them again, under its sales

static void waitFor(const char *what, const std::function<bool()> &isThere)
{
    const QDeadlineTimer patience(60'000);
    while (!isThere()) {
        if (patience.hasExpired()) qFatal("%s did not come", what);
        QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents);
    }
}

static double memory() // in use: how much more the heap keeps is luck
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd);
}

// The time from "Save Bill" until the receipt is drawn.
static double sell(TestWindow &window, const QString &code, int number)
{
    window.press(Qt::Key_F2);
    waitFor("the new bill", [&] { return window.find(u"ITEMS(0)"_s); });
    window.scan(code);
    waitFor("its line", [&] { return window.find(u"ITEMS(1)"_s); });
    drawNow(window);

    const QString receipt = u"Invoice ID:|#SKS-%1|"_s.arg(number);
    return timeOf(
        [&] {
            window.press(Qt::Key_F9);
            waitFor("the receipt", [&] { return window.read().contains(receipt); });
            drawNow(window);
        },
        1);
}

int main(int count, char **arguments)
{
    WindowBenchmark program(count, arguments);
    program.server().control(u"add_products"_s, {{"business_id", 1}, {"count", Products}});
    program.server().control(u"add_bills"_s, {{"stock_id", 1}, {"count", EarlierBills}});
    TestWindow window({1280, 720});
    if (!signIn()) qFatal("no account");
    waitFor("the home", [&] { return business->id() && !window.find(u"Setting up your account"_s); });
    waitFor("the stock", [] { return stock->complete(); });
    if (!saveTillSettings({{PosSettings::AskForWalkIn, false}})) qFatal("no settings");

    std::vector<double> times, sizes;
    for (int sold = 0; sold < Sales; ++sold) {
        const QString code = stock->rows().at(stock->count() - 1 - sold).barcode;
        times.push_back(sell(window, code, 5 + EarlierBills + sold)); // after the start data's SKS-4
        sizes.push_back(memory());
    }

    // Any one sale may be disturbed, so nine stand for each that is compared.
    const auto last = [](const std::vector<double> &values) {
        return median({values.end() - 9, values.end()});
    };
    const auto around = [](const std::vector<double> &values, int sale) {
        return median({values.begin() + sale - 5, values.begin() + sale + 4});
    };
    std::printf("the 500th sale against an early one, in a shop that has 1,000 bills already:\n");
    printRatio("  time from \"Save Bill\" to the receipt, against the 5th", last(times), around(times, 5),
               1.1);
    std::printf("  in ms: %.0f\n", last(times) / 1e6);
    // The first sales fill what is kept for the later ones; what grows after them never ends.
    printRatio("  memory in use, against the 50th", last(sizes), around(sizes, 50), 1.05);
}

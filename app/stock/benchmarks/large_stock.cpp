// What a shop of 100,000 products costs the UI thread and the memory, with the stand-in server's records.
#include "business/add_busines_provider.h"
#include "core/storage/data_folder.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_services.h"
#include <QApplication>
#include <QLoggingCategory>
#include <ctime>
#include <malloc.h>

using namespace Qt::StringLiterals;

constexpr int Page = 1000;
constexpr int Long = 100'000;

// What this thread has worked, whatever else the computer does.
static double threadTime()
{
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return double(now.tv_sec) * 1e9 + double(now.tv_nsec);
}

static double bytesInUse()
{
    const struct mallinfo2 heap = mallinfo2();
    return double(heap.uordblks + heap.hblkhd);
}

// The UI thread's work for each page of one load, from the question to the rows in the list.
static std::vector<double> pagesOfALoad()
{
    std::vector<double> times;
    QEventLoop loop;
    double since = threadTime();
    QObject::connect(stock.operator->(), &ListLoader::answered, &loop, [&] {
        stock->find(0); // the index catches up when it is first asked
        const double now = threadTime();
        times.push_back(now - std::exchange(since, now));
        if (stock->lastFailed()) qFatal("a page did not come");
        if (!stock->hasMore()) loop.quit();
    });
    stock->refresh();
    loop.exec();
    return times;
}

int main(int argc, char **argv)
{
    QApplication application(argc, argv);
    QLoggingCategory::setFilterRules(u"quorvan.*.info=false"_s);
    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    StandInServer server;
    if (!signIn() || !await(business->MyBusineesList())) return 1;
    const auto fillTo = [&](int count) {
        for (int missing = count - stock->count(); missing > 0; missing -= Page)
            server.control(u"add_products"_s,
                           {{"business_id", business->id()}, {"count", std::min(missing, Page)}});
    };

    pagesOfALoad();
    fillTo(Page);
    std::vector<double> ofShortList(9);
    std::ranges::generate(ofShortList, [] { return pagesOfALoad().front(); });
    const double page = median(ofShortList);
    std::printf("a page of 1,000 on the UI thread, in ms: %.1f\n", page / 1e6);

    fillTo(Long - 1); // so that the last page is not an empty one
    stock->clear();
    const double before = bytesInUse();
    const std::vector<double> first = pagesOfALoad();
    const double spare =
        double(stock->rows().capacity() - stock->count()) * sizeof(StockListDatum); // untouched
    std::printf("bytes of a record with two units: %.0f\n", (bytesInUse() - before - spare) / stock->count());
    printRatio("a new page behind 90,000 and more to one behind 1,000 and more",
               median({first.end() - 9, first.end()}), median({first.begin() + 1, first.begin() + 10}));
    printRatio("the slowest page of that load to a reload of 1,000", std::ranges::max(first), page);

    server.control(u"remove_product"_s, {{"stock_id", stock->rows().first().stockId}});
    const std::vector<double> again = pagesOfALoad();
    printRatio("a page of a reload of 100,000 to the same", median(again), page);
    printRatio("its last page, which drops the first record, to the same", again.back(), page);
    appContainer.clear();
}

// What it costs to show the home, up to the drawn frame, with 1,000 bills and with 10.
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "navigation/root_navigator.h"
#include "parties/due_party_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/window_benchmark.h"

using namespace Qt::StringLiterals;

// Shows the home with the given number of bills and returns the time taken. At least one bill must
// be loaded already, since all rows are copies of the first.
static double showHome(TestWindow &window, int bills)
{
    QList<InvoiceBill> rows(bills, billList->rows().first());
    // The copies get ids from 1 upwards, so that each row is distinct and the first can be found
    // as #1.
    for (int id = 1; InvoiceBill & bill : rows) {
        bill.id = id;
        bill.invoiceId = QString::number(id++);
    }
    billList->model()->replaceRows(rows);

    const auto close = [] {
        rootNavigator->reset();
        // Ordinary event processing here would not carry out deferred deletions, so the old page
        // would live on into the next round.
        QCoreApplication::sendPostedEvents(nullptr, QEvent::DeferredDelete);
        QCoreApplication::processEvents();
    };
    const auto show = [&] {
        rootNavigator->push(u"NewInvoiceDashboard"_s);
        drawNow(window);
    };
    const double time = timeAfter(close, show, 3);
    // Stops the run if no bill was drawn, since the time of an empty home would mean nothing.
    if (!window.find(u"#1"_s)) qFatal("no bill is shown");
    return time;
}

int main(int count, char **arguments)
{
    const WindowBenchmark program(count, arguments);
    if (!signIn() || !await(business->MyBusineesList()) || !await(billList->load()) ||
        !await(duePartyList->load()))
        qFatal("no shop");
    await(permissionProvider->ensureModuleCatalogLoaded());

    TestWindow window({460, 720});
    // Both sums cover 12 turns, so their ratio is that of the averages.
    double few = 0, many = 0;
    for (int turn = 0; turn < 12; ++turn) { // by turns: the first rounds of a run are slower
        few += showHome(window, 10);
        many += showHome(window, 1000);
    }
    printRatio("the home with 1,000 bills to the one with 10", many, few);
}

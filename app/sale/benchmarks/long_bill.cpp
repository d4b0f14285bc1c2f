// What a key in a quantity field costs, up to the drawn frame, on a bill of 200 lines and on one of 5.
#include "cart/draft/bill_draft.h"
#include "core/data_folder.h"
#include "core/fonts.h"
#include "core/set_up_features.h"
#include "core/translation_service.h"
#include "navigation/root_navigator.h"
#include "stock/stock_list.h"
#include "testing/benchmark.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_services.h"
#include "testing/test_window.h"
#include <QApplication>
#include <QQuickItem>
#include <QSignalSpy>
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

    QSignalSpy frames(&window, &QQuickWindow::afterRendering);
    const auto press = [&] {
        const double before = draft->itemSubtotal();
        frames.clear();
        window.press(draft->line(1)->quantity() == 77 ? Qt::Key_Plus : Qt::Key_Minus);
        if (draft->itemSubtotal() == before) qFatal("nothing has changed");
        QEvent draw(QEvent::UpdateRequest); // now, not with the next tick of the screen
        QCoreApplication::sendEvent(&window, &draw);
        if (frames.isEmpty()) qFatal("nothing was drawn");
    };
    return timeAfter([] { QCoreApplication::processEvents(); }, press, 201);
}

int main(int count, char **arguments)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    const QApplication application(count, arguments);
    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    setUpFeatures();
    loadFonts();
    const StandInServer server;
    if (!signIn()) qFatal("not signed in");

    QList<StockListDatum> records;
    for (int id = 1; id <= 200; ++id)
        records.append(
            {.stockId = id, .salePrice = 10, .gstPercent = 5, .productName = u"Product %1"_s.arg(id)});
    stock->model()->replaceRows(records);

    const auto forgetState = qScopeGuard([] { appContainer.clear(); });
    TestWindow window({400, 600});
    rootNavigator->push(u"NewInvoiceTab"_s);
    BillDraft *draft = draftOf(window);
    const double few = keyPress(window, draft, 5);
    printRatio("a key in a quantity field with 200 lines to one with 5", keyPress(window, draft, 200), few);
}

/*
 * Drives list pages against lists whose answers the test gives by hand, and checks what is shown
 * and which pages of the list are asked for. A test opens a page with an AnsweredList, waits for
 * the view's first request, then answers or fails it and looks at the visible texts. The numbers
 * in the list's "pages" record each request in order, so repeated requests show as repeated
 * numbers. Lists are owned by the test and must outlive the pages that show them.
 */
#include "components/tests/test_page.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "server/tests/answered_list.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

// Looks through the whole branch below the item, but not below an invisible one, so a hidden
// spinner doesn't count.
static bool spins(const QQuickItem *item)
{
    return item->isVisible() &&
           (item->inherits("SpinnerArc") || std::ranges::any_of(item->childItems(), spins));
}

static QVariantMap showing(AnsweredList &list)
{
    // The page receives a plain pointer, passed as the base type; ownership stays with the caller.
    return {{u"list"_s, QVariant::fromValue<ListLoader *>(&list)}};
}

class ListViewTest : public QObject {
    Q_OBJECT

    std::unique_ptr<TestWindow> m_window;
    std::unique_ptr<AnsweredList> m_list, m_other;

    void open(const ListSource &source = {})
    {
        m_list = std::make_unique<AnsweredList>(source);
        rootNavigator->push(u"Numbers"_s, showing(*m_list));
        QTRY_COMPARE(m_list->pages.size(), 1); // the view asks by itself
    }

    QString seen() const
    {
        // The order is that of the checks below, not that on the screen: a notice and a row always
        // read as "notice | Row 1".
        QStringList seen;
        if (spins(m_window->contentItem())) seen += u"spinner"_s;
        for (const QString &text : {u"Could not be loaded"_s, u"Not refreshed: this may be out of date."_s,
                                    u"The rest of the list could not be loaded."_s, u"None"_s, u"Row 1"_s})
            if (m_window->find(text)) seen += text;
        return seen.join(u" | "_s);
    }

    static QJsonArray numbers(int from, int count)
    {
        QJsonArray numbers;
        while (numbers.size() < count)
            numbers += from++;
        return numbers;
    }

private Q_SLOTS:
    void initTestCase()
    {
        const QByteArray page = R"(
            ServerListView {
                id: root
                implicitHeight: 300
                emptyText: "None"
                delegate: Regular { required property int number; height: 50; text: "Row " + number }
                RefreshButton { anchors { right: parent.right; bottom: parent.bottom } list: root.list }
            })";
        addPage(u"Numbers"_s, page);
        addPage(u"OtherNumbers"_s, page);
        addPage(u"FirstNumbers"_s,
                QByteArray(page).replace("implicitHeight", "readsOn: false; implicitHeight"));
        addPage(u"Ticks"_s, R"(
            ServerListView {
                id: root
                implicitHeight: 300
                focus: true
                delegate: CheckRow { required property int number; label: "Row " + number }
                RefreshButton { anchors { right: parent.right; bottom: parent.bottom } list: root.list }
            })");
        addPage(u"TwoPanes"_s,
                "PanelLayers { master: Qt.rect(0, 0, 200, 600); detail: Qt.rect(200, 0, 200, 600) }");
    }

    void init() { m_window = std::make_unique<TestWindow>(QSize(400, 600)); }

    // Sheets, pages and the window go before the lists, since the pages hold plain pointers to
    // them.
    void cleanup()
    {
        openDialogs->closeSheets();
        rootNavigator->reset();
        panelNavProvider->reset();
        m_window.reset();
        m_list.reset();
        m_other.reset();
    }

    void eachStateIsSaid()
    {
        open();
        QCOMPARE(seen(), u"spinner"_s);
        m_list->fail();
        QTRY_COMPARE(seen(), u"Could not be loaded"_s);

        // The loader may have started again by itself by now; Retry is clicked only if it has not.
        QTRY_VERIFY(m_list->loading() || (m_window->click(u"Retry"_s) && m_list->loading()));
        QCOMPARE(seen(), u"spinner"_s);
        m_list->answer({});
        QTRY_COMPARE(seen(), u"None"_s);

        // An empty answer is still an answer: it stays in sight while the refresh runs, without a
        // spinner. If the refresh fails there are no rows worth keeping, so the full error
        // replaces it.
        m_list->refresh();
        QCOMPARE(seen(), u"None"_s);
        m_list->fail();
        QTRY_COMPARE(seen(), u"Could not be loaded"_s);

        m_list->refresh();
        m_list->answer({1});
        QTRY_COMPARE(seen(), u"Row 1"_s);
        m_list->refresh();
        QCOMPARE(seen(), u"Row 1"_s);
        // Remembered to prove that the notice about the failed refresh doesn't push the rows down.
        const auto row = m_window->placeOf(u"Row 1"_s);
        m_list->fail();
        QTRY_COMPARE(seen(), u"Not refreshed: this may be out of date. | Row 1"_s);
        QCOMPARE(m_window->placeOf(u"Row 1"_s), row); // a finger may be on its way there

        m_list->clear(); // another business
        QTRY_COMPARE(seen(), u"spinner"_s);
    }

    void pagesComeUntilTheWindowIsFullAndThenByScrolling()
    {
        open({.pages = ListSource::OnDemand});
        m_list->answer(numbers(1, 10));
        // Ten rows of 50 fill 500 of the window's 600 pixels, so the view asks for page 2 without
        // any scrolling.
        QTRY_COMPARE(m_list->pages, QList({1, 2}));
        m_list->fail();
        QTRY_COMPARE(seen(), u"The rest of the list could not be loaded. | Row 1"_s);
        QCOMPARE(m_list->pages, QList({1, 2})); // it doesn't hammer the server
        m_list->retry();
        m_list->answer(numbers(11, 30));
        QTRY_COMPARE(seen(), u"Row 1"_s);
        // Gives the view the chance to ask for page 3, so that the next check can catch a request
        // too many. Page 2 is there twice because it failed once.
        QCoreApplication::processEvents();
        QCOMPARE(m_list->pages, QList({1, 2, 2}));

        // From the row up to the item that holds all rows, and from there to the view, which has
        // the scroll position. At 1300 the 600 pixels in sight end at 1900, close to the end of 40
        // rows at 2000.
        QQuickItem *rows = m_window->find(u"Row 1"_s)->parentItem()->parentItem();
        rows->setProperty("contentY", 1300);
        QTRY_COMPARE(m_list->pages, QList({1, 2, 2, 3}));
        m_list->answer(numbers(41, 30));
        QTRY_COMPARE(m_list->count(), 70);
        QCOMPARE(rows->property("contentY").toInt(), 1300);
    }

    void onlyWhatIsShownIsReadAgain_data()
    {
        QTest::addColumn<QString>("page");
        QTest::addColumn<QList<int>>("pages");
        // Both lists hold two pages before the refresh. The view that reads on asks for 1 and 2
        // again, the other only for 1.
        QTest::newRow("all") << u"Numbers"_s << QList{1, 2, 1, 2};
        QTest::newRow("the first few") << u"FirstNumbers"_s << QList{1, 2, 1};
    }

    void onlyWhatIsShownIsReadAgain()
    {
        QFETCH(QString, page);
        m_list = std::make_unique<AnsweredList>(ListSource{.pages = ListSource::AsFarAsRead});
        rootNavigator->push(page, showing(*m_list));
        QTRY_COMPARE(m_list->pages.size(), 1);
        m_list->answer(numbers(1, 30));
        QTRY_VERIFY(m_window->find(u"Row 1"_s) && !m_list->loading());
        m_list->loadMore(); // by another view
        m_list->answer(numbers(31, 30));
        QTRY_COMPARE(m_list->count(), 60);
        QTRY_VERIFY(!m_list->loading());
        m_window->find(u"Row 1"_s)->parentItem()->parentItem()->setProperty("contentY", 1300);
        m_list->refresh();
        m_list->answer(numbers(1, 30));
        // A view that reads on is left waiting for its fourth request, which nobody answers; the
        // other one simply stops loading. Either end lets the comparison run.
        QTRY_VERIFY(!m_list->loading() || m_list->pages.size() == 4);
        QTEST(m_list->pages, "pages");
    }

    void tabLeadsBackToWhereTheArrowsWere()
    {
        QTest::failOnWarning(QRegularExpression(u"activeFocusOnTab"_s));
        m_list = std::make_unique<AnsweredList>();
        rootNavigator->push(u"Ticks"_s, showing(*m_list));
        QTRY_COMPARE(m_list->pages.size(), 1);
        m_list->answer({1, 2, 3});
        QTRY_VERIFY(m_window->find(u"Row 3"_s));
        const auto focused = [this] { return m_window->activeFocusItem()->property("text").toString(); };
        m_window->press(Qt::Key_Down);
        QCOMPARE(focused(), u"Row 2"_s);
        // Tab has to leave the list instead of going to the next row; the second Tab comes round
        // to the row where the arrows had stopped.
        m_window->press(Qt::Key_Tab);
        QVERIFY(focused() != u"Row 2"_s);
        m_window->press(Qt::Key_Tab);
        QCOMPARE(focused(), u"Row 2"_s);
    }

    void f5RefreshesBothPanes()
    {
        m_list = std::make_unique<AnsweredList>();
        m_other = std::make_unique<AnsweredList>();
        rootNavigator->push(u"TwoPanes"_s);
        panelNavProvider->setRoot(u"Numbers"_s, showing(*m_list));
        panelNavProvider->push(u"OtherNumbers"_s, showing(*m_other));
        QTRY_VERIFY(m_list->loading() && m_other->loading());
        // Neither list has had an answer yet, so F5 has to ask again even while a request is under
        // way.
        m_window->press(Qt::Key_F5);
        QCOMPARE(m_list->pages.size(), 2);
        QCOMPARE(m_other->pages.size(), 2);
    }

    void f5RefreshesOnlyWhatIsInFront_data()
    {
        QTest::addColumn<bool>("isSheet");
        QTest::newRow("under a page") << false;
        QTest::newRow("under a sheet") << true;
    }

    void f5RefreshesOnlyWhatIsInFront()
    {
        QFETCH(bool, isSheet);
        open();
        m_window->press(Qt::Key_F5);
        QCOMPARE(m_list->pages.size(), 2);
        // The last argument marks the event as a repeat of a held key, which must not ask again.
        QKeyEvent held(QEvent::KeyPress, Qt::Key_F5, {}, {}, true);
        QCoreApplication::sendEvent(m_window.get(), &held);
        {
            // While this object lives the wait covers the page, and F5 must not reach the list
            // beneath. The count therefore stays at 2 after both attempts.
            const Loading wait = dialogs::showLoading();
            m_window->press(Qt::Key_F5);
        }
        QCOMPARE(m_list->pages.size(), 2);

        m_other = std::make_unique<AnsweredList>();
        if (isSheet)
            dialogs::childbottomsheet(u"OtherNumbers"_s, showing(*m_other));
        else
            rootNavigator->push(u"OtherNumbers"_s, showing(*m_other));
        QTRY_COMPARE(m_other->pages.size(), 1);
        m_window->press(Qt::Key_F5);
        QCOMPARE(m_other->pages.size(), 2);
        QCOMPARE(m_list->pages.size(), 2);
    }
};

QUORVAN_TEST(ListViewTest)
#include "server/tests/moc_answered_list.cpp"
#include "tst_list_view.moc"

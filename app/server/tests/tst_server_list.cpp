/*
 * Plays out what a list loaded from the server does when answers come late, in the wrong order,
 * unreadable or not at all. Most tests ask through an AnsweredList and answer by hand, so they
 * decide which request is answered and when; then they compare the ids, the state and the pages
 * asked for. Others try ListSource and ListPages alone, or go through StandInServer. BusyThreads
 * holds back the background work in which replies are read, and settle() runs it out.
 */
#include "server/api.h"
#include "server/lists/server_list.h"
#include "server/session.h"
#include "server/tests/answered_list.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSemaphore>
#include <QThreadPool>

using namespace Qt::StringLiterals;
using Ids = QList<int>;
using State = ListLoader::State;

// Keeps all background work waiting as long as it lives.
class BusyThreads {
public:
    BusyThreads()
    {
        // The blockers go in with priority 100, ahead of work queued at the default 0. Each shares
        // the semaphore, which so stays alive for a blocker that gets its turn after this object
        // has gone.
        for (int i = 0; i < m_count; ++i)
            QThreadPool::globalInstance()->start([go = m_go] { go->acquire(); }, 100);
    }
    // One permit for each blocker; this doesn't wait for them to finish.
    ~BusyThreads() { m_go->release(m_count); }

private:
    const int m_count = QThreadPool::globalInstance()->maxThreadCount();
    const std::shared_ptr<QSemaphore> m_go = std::make_shared<QSemaphore>();
};

// Lets all that is under way, here and in the background, come to its end.
static void settle()
{
    // Work comes in chains: an event starts a job in the pool, whose result comes back as an event
    // that may ask for more. Never call this while a BusyThreads lives, for waitForDone() would
    // wait for the blockers without end.
    for (int turn = 0; turn < 3; ++turn) {
        QCoreApplication::processEvents();
        QThreadPool::globalInstance()->waitForDone();
    }
}

// An answer without an index goes to the latest request; with one, to the request of that number,
// counted from 0 in the order asked.
class ServerListTest : public QObject {
    Q_OBJECT

    static void fill(AnsweredList &list, const QJsonArray &ids)
    {
        // The request must be on its way before it can be answered. On a list that takes all
        // pages, fill() returns after the first.
        auto loading = list.load();
        list.answer(ids);
        QVERIFY(await(std::move(loading)));
    }

private Q_SLOTS:
    void unreadableRecordsAreAFailureOnlyWhereThereAreNoOthers()
    {
        // A string is a record that can't be read, but it still counts towards the full page of 2,
        // so there is a page 2 to ask for.
        AnsweredList list({.pages = ListSource::OnDemand, .fullPage = 2});
        fill(list, {1, u"two"_s});
        QCOMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({1}));

        list.loadMore();
        list.answer({u"three"_s});
        QTRY_COMPARE(list.state(), State::Loaded); // it would fail for ever
        QVERIFY(!list.hasMore());

        // A new first page without one readable record is a failure, unlike the second page above;
        // the old row 1 stays.
        list.refresh();
        list.answer({u"one"_s, u"two"_s});
        QTRY_COMPARE(list.state(), State::Failed);
        QCOMPARE(list.ids(), Ids({1}));
        QVERIFY(!list.failure().isEmpty());
    }

    void oldRowsStayThroughAReloadAndAFailure_data()
    {
        QTest::addColumn<QJsonValue>("content");
        QTest::newRow("no answer") << QJsonValue(u""_s);
        QTest::newRow("a gateway's page") << QJsonValue(u"<html>502</html>"_s);
        QTest::newRow("refused") << QJsonValue(QJsonObject{{u"status"_s, false}, {u"data"_s, QJsonArray()}});
        QTest::newRow("no list") << QJsonValue(QJsonObject{{u"status"_s, true}, {u"data"_s, u"sorry"_s}});
    }

    void oldRowsStayThroughAReloadAndAFailure()
    {
        QFETCH(QJsonValue, content);
        AnsweredList list;
        QCOMPARE(list.state(), State::NotLoaded);
        fill(list, {1, 2});
        QCOMPARE(list.state(), State::Loaded);

        auto reload = list.load();
        QCOMPARE(list.state(), State::Loading);
        QCOMPARE(list.ids(), Ids({1, 2}));
        list.reply(Reply(Reply::Answered, content));
        QVERIFY(!await(std::move(reload)));
        QCOMPARE(list.state(), State::Failed);
        QCOMPARE(list.ids(), Ids({1, 2}));

        // Asking again doesn't wipe the failure: lastFailed() holds until the good answer, which
        // drops 1 and brings 3.
        list.retry();
        QVERIFY(list.lastFailed());
        list.answer({2, 3});
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({2, 3}));
        QVERIFY(!list.lastFailed());
    }

    void theNewestRequestWins_data()
    {
        QTest::addColumn<bool>("olderComesFirst");
        QTest::newRow("in order") << true;
        QTest::newRow("overtaken") << false;
    }

    void theNewestRequestWins()
    {
        QFETCH(bool, olderComesFirst);
        AnsweredList list;
        auto older = list.load();
        auto newer = list.load();
        // The failure of the older request mustn't end the loading, as the newer one is still
        // open.
        if (olderComesFirst) {
            list.fail(0);
            settle();
            QCOMPARE(list.state(), State::Loading);
        }
        list.answer({2}, 1);
        QVERIFY(await(std::move(newer)));
        QVERIFY(await(std::move(older))); // it wanted a fresh list, and has one
        list.answer({1}, 0);
        settle();
        QCOMPARE(list.ids(), Ids({2}));
        QCOMPARE(list.state(), State::Loaded);
    }

    void reloadsFasterThanTheAnswersStillShowThem()
    {
        AnsweredList list;
        list.load();
        list.load();
        for (int round = 1; round <= 3; ++round) {
            auto newest = list.load();
            list.load();
            // Request 0 stays open throughout. In round 1 the answer to request 1 shows its rows
            // and lets request 2 go out for both waiting loads: four loads, three requests. After
            // round 3 it is eight loads and five requests.
            list.answer({round}, round);
            QTRY_COMPARE(list.ids(), Ids({round}));
            settle();
            QVERIFY(!newest.isReady());             // these rows are older than its question
            QCOMPARE(list.pages.size(), round + 2); // and requests don't pile up
        }
    }

    void reloadsLetTheLastPageCome()
    {
        AnsweredList list({.pages = ListSource::All});
        fill(list, {1});
        fill(list, {1});
        // This third load waits for the run of pages to end, or constant reloads would keep page 3
        // from ever being asked for. When page 3 fails the run is over, and the waiting load sends
        // its page 1.
        auto again = list.load();
        list.answer({2});
        QTRY_COMPARE(list.pages, Ids({1, 2, 1, 2, 3}));
        list.fail();
        QTRY_COMPARE(list.pages, Ids({1, 2, 1, 2, 3, 1}));
        QVERIFY(list.brokenOff());
        list.answer({3});
        QVERIFY(await(std::move(again)));
    }

    void anotherQuestionNeverWaits()
    {
        AnsweredList list;
        list.load();
        list.load();
        // Held back behind the two open requests. With other parameters the next load goes out at
        // once as request 2, and its answer serves this one too.
        auto waiting = list.load();
        list.parameters = {{u"party"_s, 2}};
        list.load();
        list.answer({1}, 1);
        settle();
        QCOMPARE(list.count(), 0);
        list.answer({2}, 2);
        QVERIFY(await(std::move(waiting)));
        QCOMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({2}));
    }

    void whoHearsOfRowsMayEmptyTheList()
    {
        AnsweredList list({.pages = ListSource::All, .fullPage = 3});
        fill(list, {1, 2});
        // Row 3 is new, so its insertion calls clear() while the answer is still being taken in.
        // The list must notice, and neither bring the rows back nor report success.
        connect(list.model(), &RowListModel::rowsInserted, this, [&] { list.clear(); });
        auto loading = list.load();
        list.answer({3, 2});
        QVERIFY(!await(std::move(loading)));
        QCOMPARE(list.count(), 0);
        QCOMPARE(list.state(), State::NotLoaded);
    }

    void rowsThatAreBeingReadMayBeUnwanted_data()
    {
        QTest::addColumn<QString>("meanwhile");
        for (const char *what : {"asked again", "cleared", "signed out", "gone"})
            QTest::newRow(what) << QString::fromLatin1(what);
    }

    void rowsThatAreBeingReadMayBeUnwanted()
    {
        QFETCH(QString, meanwhile);
        auto list = std::make_unique<AnsweredList>();
        auto loading = list->load();
        {
            // With the pool held, the answer has arrived but its rows are unread, the moment each
            // case below needs. The end of this block lets the reading go on.
            const BusyThreads busy;
            list->answer({1});
            QCoreApplication::processEvents();
            QCOMPARE(list->count(), 0); // they are not read on this thread
            if (meanwhile == u"asked again"_s) list->load();
            if (meanwhile == u"cleared"_s) list->clear();
            if (meanwhile == u"signed out"_s) endSession();
            if (meanwhile == u"gone"_s) list.reset();
        }
        settle();
        if (list) {
            QCOMPARE(list->count(), 0);
            QCOMPARE(list->state(), meanwhile == u"asked again"_s ? State::Loading : State::NotLoaded);
            // When asked again, the first load waits for the second request, whose failure ends
            // both.
            list->fail();
        }
        QVERIFY(!await(std::move(loading)));
    }

    void allPagesComeInTheBackground()
    {
        AnsweredList list({.pages = ListSource::All, .fullPage = 2});
        fill(list, {1, u"unreadable"_s}); // full all the same
        QCOMPARE(list.state(), State::Loading);
        list.answer({2, 3});
        QTRY_COMPARE(list.pages, Ids({1, 2, 3}));
        list.answer({});
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({1, 2, 3}));

        // 2 has gone, which only the last page tells; 3 comes twice, for the pages have shifted.
        fill(list, {4, 3});
        list.fail();
        QTRY_COMPARE(list.state(), State::Failed);
        QVERIFY(list.brokenOff());
        QCOMPARE(list.ids(), Ids({1, 2, 3, 4}));
        QVERIFY(!list.isWhole());
        // The retry goes on at page 2, not at page 1: the pages asked for end in 1, 2, 2, 3. The
        // short page 3 completes the run, so 2 is dropped and the order is the server's.
        list.retry();
        list.answer({3, 1});
        QTRY_COMPARE(list.pages, Ids({1, 2, 3, 1, 2, 2, 3}));
        list.answer({5});
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({4, 3, 1, 5}));
        QVERIFY(list.isWhole());
    }

    void aServerThatOverlooksThePageEndsTheList()
    {
        AnsweredList list({.pages = ListSource::All, .fullPage = 2});
        fill(list, {1, 2});
        // A full page without a new row means the page number was ignored; asking on would never
        // end.
        list.answer({1, 2});
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.pages, Ids({1, 2}));
        QVERIFY(list.isWhole() && !list.hasMore());
        QCOMPARE(list.ids(), Ids({1, 2}));
    }

    void emptyPagesEndAListWhateverTheirNumber()
    {
        const ListSource source{.pages = ListSource::All, .paging = "paging"};
        const Reply empty(Reply::Answered, QJsonObject{{u"status"_s, true},
                                                       {u"data"_s, QJsonArray()},
                                                       {u"paging"_s, QJsonObject{{u"totalPages"_s, 9999}}}});
        QVERIFY(!ListPages().take(source, 1, empty).hasNext);
    }

    void onlyNumbersThatAgreeEndAList_data()
    {
        QTest::addColumn<QByteArray>("paging");
        QTest::addColumn<bool>("goesOn"); // after a first page of two
        // Two records came. The list ends only if they are fewer than the limit, the total is no
        // more than 2 and there is no second page; one number that disagrees, or none at all,
        // keeps it going.
        QTest::newRow("all say so") << QByteArray(R"({"limit": 1000, "total": 2, "totalPages": 1})") << false;
        QTest::newRow("a full page") << QByteArray(R"({"limit": 2, "total": 2, "totalPages": 1})") << true;
        QTest::newRow("more in all") << QByteArray(R"({"limit": 1000, "total": 5, "totalPages": 1})") << true;
        QTest::newRow("more pages") << QByteArray(R"({"limit": 1000, "total": 2, "total_pages": 3})") << true;
        QTest::newRow("no word of it") << QByteArray("{}") << true;
    }

    void onlyNumbersThatAgreeEndAList()
    {
        QFETCH(QByteArray, paging);
        const ListSource source{.pages = ListSource::OnDemand, .paging = "paging"};
        const QJsonObject body{{u"status"_s, true},
                               {u"data"_s, QJsonArray{QJsonObject{{u"id"_s, 1}}, QJsonObject{{u"id"_s, 2}}}},
                               {u"paging"_s, QJsonDocument::fromJson(paging).object()}};
        QTEST(ListPages().take(source, 1, Reply(Reply::Answered, body)).hasNext, "goesOn");
    }

    void aNewFirstPageOvertakesTheNextOne()
    {
        AnsweredList list({.pages = ListSource::OnDemand});
        list.loadMore(); // there is no first one yet
        fill(list, {1, 2});
        list.loadMore();
        list.loadMore(); // it is on its way
        list.answer({2, 3});
        QTRY_COMPARE(list.ids(), Ids({1, 2, 3}));

        // Page 3 is open as request 2 when a new first page is loaded as request 3. Its rows
        // belonged behind the old page 2, so 4 is dropped.
        list.loadMore();
        fill(list, {9, 1});
        list.answer({4}, 2);
        settle();
        QCOMPARE(list.ids(), Ids({9, 1}));

        list.loadMore();
        list.answer({});
        QTRY_VERIFY(!list.hasMore());
        list.loadMore();
        QCOMPARE(list.pages, Ids({1, 2, 3, 1, 2}));
    }

    void whatHasBeenReadStaysAndIsReadAgain()
    {
        AnsweredList list({.pages = ListSource::AsFarAsRead});
        double seen = 1;
        // Each time the list starts over it asks through readsAgain how much of it to keep; 1 is
        // all of it.
        connect(&list, &ListLoader::readsAgain, &list, [&] { list.keep(seen); });
        fill(list, {8, 7});
        list.loadMore();
        list.answer({6, 5});
        QTRY_COMPARE(list.ids(), Ids({8, 7, 6, 5}));

        // Page 1 shows at once above the old rows, and page 2 follows unasked, because all four
        // rows had been read.
        fill(list, {9, 8}); // a new one at the top
        QCOMPARE(list.ids(), Ids({9, 8, 7, 6, 5}));
        list.answer({7, 5}); // and 6 has gone
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({9, 8, 7, 5}));
        QCOMPARE(list.pages, Ids({1, 2, 1, 2}));

        // Half of the four rows is the two of page 1, so page 2 isn't asked for and the rows after
        // it go.
        seen = 0.5; // its view is back at the top
        fill(list, {9, 8});
        QTRY_COMPARE(list.state(), State::Loaded);
        QCOMPARE(list.ids(), Ids({9, 8}));
        QVERIFY(list.hasMore());
        QCOMPARE(list.pages, Ids({1, 2, 1, 2, 1}));
    }

    void theServersPagesAddUpToItsList()
    {
        StandInServer server;
        QVERIFY(signIn());
        const auto stock = [](int limit) {
            return ListSource{.label = u"Stock"_s,
                              .path = u"product/stock/list"_s,
                              .parameters = {{u"shop_id"_s, 1}, {u"limit"_s, limit}, {u"pos_type"_s, 1}},
                              .rows = "data/data",
                              .pages = ListSource::All,
                              .fullPage = limit};
        };
        ServerList<NumberedRow, &NumberedRow::id> whole(stock(1000)), paged(stock(2));
        QVERIFY(await(whole.load()));
        // More than 4 rows take at least three pages of 2, so a page in the middle is tried as
        // well.
        QVERIFY(whole.count() > 4);
        QVERIFY(await(paged.load()));
        // load() is done with the first page; the others are still coming.
        QTRY_COMPARE(paged.state(), State::Loaded);
        QCOMPARE(paged.rows(), whole.rows());
        endSession();
    }

    void theReplyMayCountItsPages()
    {
        const ListSource source{.pages = ListSource::OnDemand, .paging = "data"};
        const Reply reply(Reply::Answered, QJsonObject{{u"data"_s, QJsonObject{{u"totalPages"_s, 3}}}});
        QVERIFY(source.hasPageAfter(2, reply));
        QVERIFY(!source.hasPageAfter(3, reply));
        QVERIFY(!source.hasPageAfter(1, Reply()));
    }

    void aLargeReplyIsParsedInTheBackground_data()
    {
        QTest::addColumn<bool>("signsOut");
        QTest::newRow("wanted") << false;
        QTest::newRow("signed out meanwhile") << true;
    }

    void aLargeReplyIsParsedInTheBackground()
    {
        QFETCH(bool, signsOut);
        StandInServer server;
        const QJsonObject large{{u"status"_s, true}, {u"text"_s, QString(100'000, u'x')}};
        server.control(u"fail"_s,
                       {{u"path"_s, u"common/gst_slabs"_s}, {u"status"_s, 200}, {u"body"_s, large}});
        // A message handler is a plain function pointer, so the lambda can't capture and needs a
        // static, which is set back for each row.
        static bool hasArrived; // the log is the only sign of it
        hasArrived = false;
        const QtMessageHandler before =
            qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &text) {
                if (text.startsWith(u"Large GET"_s)) hasArrived = true;
            });
        const auto restore = qScopeGuard([before] { qInstallMessageHandler(before); });

        auto asked = Api::request(u"Large"_s, HttpMethod::get, u"common/gst_slabs"_s);
        {
            // The log line tells that the reply is here, yet with the pool held it can't be
            // parsed, so the request stays open.
            const BusyThreads busy;
            QTRY_VERIFY(hasArrived);
            QVERIFY(!asked.isReady());
            // The sign-out falls between arrival and parsing, so the body is thrown away: Dropped,
            // and empty.
            if (signsOut) endSession();
        }
        const Reply reply = await(std::move(asked));
        QCOMPARE(reply.outcome(), signsOut ? Reply::Dropped : Reply::Answered);
        QCOMPARE(reply.body(), signsOut ? QJsonObject() : large);
    }
};

QUORVAN_TEST(ServerListTest)
#include "moc_answered_list.cpp"
#include "tst_server_list.moc"

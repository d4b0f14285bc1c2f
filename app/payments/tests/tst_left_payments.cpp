#include "bills/bill_list.h"
#include "business/tests/fresh_shop.h"
#include "core/storage/data_folder.h"
#include "dialogs/dialogs.h"
#include "payments/payments.h"
#include "testing/test_window.h"
#include <QDir>

using namespace Qt::StringLiterals;

// Payments that went out and got no answer before the program or the session ended.
class LeftPaymentsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;

    static constexpr int shop = 1, ramesh = 1, hisSale = 2; // he owes 2,000 on it
    static constexpr int cash = 1, upi = 2;
    static inline const QString add = u"bills/payment/add"_s, anyBill = u"bills/getbill/*"_s;
    static inline const QString recorded = u"It is recorded, unless that is another till's payment."_s,
                                lost = u"It is not recorded: enter it again."_s,
                                unclear = u"It may have been recorded: check the payment history before you "
                                          "enter it again."_s;

    static NewPayment payment(double balance = 2000)
    {
        return {.partyId = ramesh,
                .paymentMode = cash,
                .paymentDate = QDate::currentDate().toString(Qt::ISODate),
                .utr = {},
                .note = {},
                .shares = {{hisSale, 250, balance}}};
    }
    static bool payElsewhere(double amount, int mode)
    {
        const FormData form{{"payment_mode", mode},
                            {"payment_date", QDate::currentDate().toString(Qt::ISODate)},
                            {"payments", QJsonArray{QJsonObject{{"bill_id", hisSale}, {"amount", amount}}}}};
        return await(Api::formdatarequest("another till", HttpMethod::post, add, form)).succeeded();
    }
    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"times", times}});
    }

    static qsizetype notes() { return QDir(DataFolder::path() + u"/sent"_s).entryList(QDir::Files).size(); }
    static bool beginAgain()
    {
        if (!signIn() || !await(business->MyBusineesList())) return false;
        business->setSelectedBusiness(shop);
        Session::ready();
        return await(billList->load());
    }
    static void passTheSilence() { Clock::stopAt(Clock::now() + 61'000); }
    bool tells(const QString &outcome)
    {
        return m_window->find(u"Payment of ₹250.00 for SKS-1 (रमेश पाटील), *"_s) &&
               m_window->read().contains(outcome);
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        QVERIFY(openFreshShop(m_server, shop));
        m_window.emplace(QSize(400, 720));
    }
    void cleanup()
    {
        openDialogs->closeSheets();
        m_window.reset();
        endSession();
        Clock::run();
        QTRY_COMPARE(notes(), 0);
    }

    void whetherItIsEnteredAgain_data()
    {
        using Sent = SentPayment;
        QTest::addColumn<Sent>("first");
        QTest::addColumn<Sent>("then");
        QTest::addColumn<int>("likeness");
        const auto sent = [](const QList<NewPayment::Share> &shares, const QString &utr = {},
                             const QString &remark = {}, int mode = cash, int day = 1) {
            return Sent{.paymentMode = mode,
                        .paymentDate = QDate(2025, 3, day),
                        .utr = utr,
                        .remark = remark,
                        .shares = shares};
        };
        const QList<NewPayment::Share> one{{2, 250, 2000}}, seenAnew{{2, 250, 1750}}, all{{2, 250, 250}},
            paid{{2, 250, 0}}, two{{2, 250, 2000}, {3, 80, 80}}, turned{{3, 80, 80}, {2, 250, 2000}},
            twoSeenAnew{{2, 250, 1750}, {3, 80, 0}};
        QTest::newRow("the balance not read since") << sent(one) << sent(one) << int(Sent::Same);
        QTest::newRow("and a remark added") << sent(one) << sent(one, {}, "late") << int(Sent::Same);
        QTest::newRow("a new balance") << sent(one) << sent(seenAnew) << int(Sent::Alike);
        QTest::newRow("a new one without room") << sent(all) << sent(paid) << int(Sent::Same);
        QTest::newRow("several bills") << sent(two) << sent(turned) << int(Sent::Same);
        QTest::newRow("one of them without room") << sent(two) << sent(twoSeenAnew) << int(Sent::Same);
        QTest::newRow("fewer bills") << sent(two) << sent(one) << int(Sent::Other);
        QTest::newRow("another amount") << sent(one) << sent({{2, 200, 2000}}) << int(Sent::Other);
        QTest::newRow("the UTR") << sent(one, "N1") << sent(seenAnew, "N1") << int(Sent::Same);
        QTest::newRow("another UTR") << sent(one, "N1") << sent(one, "N2") << int(Sent::Alike);
        QTest::newRow("another method") << sent(one) << sent(one, {}, {}, upi) << int(Sent::Alike);
        QTest::newRow("the remark") << sent(one, {}, "late") << sent(seenAnew, {}, "late") << int(Sent::Same);
        QTest::newRow("the remark of another day")
            << sent(one, {}, "late") << sent(seenAnew, {}, "late", cash, 2) << int(Sent::Alike);
    }
    void whetherItIsEnteredAgain()
    {
        QFETCH(SentPayment, first);
        QFETCH(SentPayment, then);
        QTEST(int(then.likenessTo(first)), "likeness");
    }

    void itsBillTellsWhatHasBecomeOfIt_data()
    {
        QTest::addColumn<QList<std::pair<double, int>>>("booked");
        QTest::addColumn<QString>("outcome");
        using Booked = QList<std::pair<double, int>>;
        QTest::newRow("killed after the server had it") << Booked{{250, cash}} << recorded;
        QTest::newRow("killed before") << Booked{} << lost;
        QTest::newRow("had, and another since") << Booked{{250, cash}, {100, upi}} << recorded;
        QTest::newRow("not had, but another since") << Booked{{100, cash}} << lost;
        QTest::newRow("others that come to as much") << Booked{{150, cash}, {100, cash}} << lost;
        QTest::newRow("one like it by another method") << Booked{{250, upi}} << unclear;
        QTest::newRow("the same, and another since") << Booked{{250, upi}, {100, cash}} << unclear;
    }
    void itsBillTellsWhatHasBecomeOfIt()
    {
        using Booked = QList<std::pair<double, int>>;
        QFETCH(Booked, booked);
        QFETCH(QString, outcome);
        for (const auto &[amount, mode] : booked)
            QVERIFY(payElsewhere(amount, mode));
        {
            const SentNote::Ref note = await(paymentsInDoubt.write(SentPayment::of(payment(), shop)));
            endSession(u"killed"_s);
        }
        QVERIFY(beginAgain());
        QVERIFY(await(billList->load()));
        QCOMPARE(m_server.requests("bills/getbill/2"), 0); // the server may still be at work on it

        fail(anyBill, 500);
        passTheSilence();
        QTRY_COMPARE(m_server.requests("bills/getbill/2"), 1);
        QVERIFY(!tells(outcome));
        QVERIFY(await(billList->load()));
        QTRY_VERIFY2(tells(outcome), qPrintable(m_window->read()));
        QVERIFY(m_window->click("Show") && m_window->click("Done"));
        QTRY_COMPARE(notes(), 0);
        QVERIFY(await(payments->paymentadd(payment(1000)))); // without a question
    }

    void sentTwiceItIsToldOfOnce()
    {
        {
            const SentPayment sent = SentPayment::of(payment(), shop);
            const SentNote::Ref notes[] = {await(paymentsInDoubt.write(sent)),
                                           await(paymentsInDoubt.write(sent))};
            endSession(u"killed"_s);
        }
        QVERIFY(beginAgain());
        passTheSilence();
        QTRY_VERIFY(tells(lost));
        QTRY_COMPARE(notes(), 1);
        QVERIFY(m_window->click("Show") && m_window->click("Done"));
        QTRY_COMPARE(notes(), 0);
    }

    void anotherBusinessIsToldOfItsOwnThoughTheFirstIsStillLookedUp()
    {
        constexpr int restaurant = 2, itsSale = 9;
        NewPayment there = payment();
        there.shares = {{itsSale, 250, 250}};
        {
            const SentNote::Ref notes[] = {await(paymentsInDoubt.write(SentPayment::of(payment(), shop))),
                                           await(paymentsInDoubt.write(SentPayment::of(there, restaurant)))};
            endSession(u"killed"_s);
        }
        QVERIFY(beginAgain());
        QCOMPARE(paymentsInDoubt.of(restaurant).size(), 1);
        m_server.control("delay", {{"path", "bills/getbill/2"}, {"ms", 60'000}});
        passTheSilence();
        QTRY_COMPARE(m_server.requests("bills/getbill/2"), 1);

        business->setSelectedBusiness(restaurant);
        QVERIFY(await(billList->load()));
        m_server.control("delay", {{"path", "bills/getbill/2"}, {"ms", 0}});
        QTRY_VERIFY(m_window->find(u"Payment of ₹250.00 for ANP-1 *"_s));
    }

    void enteredAgainItIsAskedAboutThere()
    {
        m_server.control("delay", {{"path", add}, {"ms", 60'000}, {"times", 1}});
        auto first = payments->paymentadd(payment());
        QTRY_COMPARE(m_server.requests(add), 1);
        endSession(u"refused"_s);
        m_server.control("delay", {{"path", add}, {"ms", 0}});
        QVERIFY(!await(first));
        QVERIFY(beginAgain());

        auto again = payments->paymentadd(payment(1750));
        QTRY_VERIFY(m_window->find("Record again"));
        passTheSilence(); // no news over the question about the same
        m_window->press(Qt::Key_Escape);
        QVERIFY(!await(again));
        QCOMPARE(m_server.requests(add), 1);
        QTRY_VERIFY(tells(recorded));
    }

    void oneThatIsGivenUpIsLookedUpEachMinuteUntilItCanBeToldOf()
    {
        QVERIFY(await(billList->load()));
        Session::ready();
        fail(add, 0);
        fail(anyBill, 500, 3);
        QVERIFY(!await(payments->paymentadd(payment())));
        QTRY_VERIFY2((passTheSilence(), tells(recorded)), qPrintable(m_window->read()));
        QVERIFY(m_window->click("Show") && m_window->click("Done"));
        QTRY_COMPARE(notes(), 0);
    }

    // Else he would enter it again after a power cut.
    void itStaysUntilTheUserHasSeenTheAnswer_data()
    {
        QTest::addColumn<bool>("isAnswered");
        QTest::newRow("answered") << true;
        QTest::newRow("found without an answer") << false;
    }
    void itStaysUntilTheUserHasSeenTheAnswer()
    {
        QFETCH(bool, isAnswered);
        Clock::stopAt(Clock::now());
        if (!isAnswered) fail(add, 0);
        QVERIFY(await(payments->paymentadd(payment())));
        SentNote::Ref next =
            await(SentNote::write(u"bill"_s, shop, {})); // behind whatever the disk had to do
        QCOMPARE(notes(), 2);
        next.reset();
        passTheSilence();
        QTRY_COMPARE(notes(), 0);
    }

    void onlyAClearAnswerEndsTheNote()
    {
        NewPayment tooMuch = payment();
        tooMuch.shares[0].amount = 2000.01;
        QVERIFY(!await(payments->paymentadd(tooMuch)));
        QTRY_COMPARE(notes(), 0);

        fail(add, 0);
        fail(anyBill, 500);
        QVERIFY(!await(payments->paymentadd(payment())));
        QCOMPARE(notes(), 1);
        QVERIFY(await(payments->paymentadd(payment()))); // it has turned up
        QTRY_COMPARE(notes(), 0);
        QCOMPARE(m_server.requests(add), 2);
    }
};

QUORVAN_TEST(LeftPaymentsTest)
#include "tst_left_payments.moc"

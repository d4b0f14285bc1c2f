#include "bills/bill_list.h"
#include "business/pos_updates.h"
#include "business/tests/fresh_shop.h"
#include "business/tests/save_bill.h"
#include "dialogs/messages.h"
#include "parties/due_party_list.h"
#include "payments/payments.h"
#include "server/live/chat_user_list_provider.h"
#include "testing/test_window.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;
using enum BillType;

class PartyAccountTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    QStringList m_said;
    int m_announced = 0; // to all tills, this one too
    int m_purchase = 0;  // of 300, from Ramesh, who owes 2,000 on his sale

    static constexpr int shop = 1, restaurant = 2, walkIn = 0, ramesh = 1, hisSale = 2; // of the start data
    static inline const QString add = u"bills/payment/add"_s, list = u"bills/payment/list"_s;

    static PartyAccount *account() { return payments->accountOf(ramesh); }

    static Reply post(const QString &path, const FormData &form)
    {
        return await(Api::formdatarequest("another till", HttpMethod::post, path, form));
    }

    static bool payElsewhere(int count)
    {
        const QJsonObject rupee{{"bill_id", hisSale}, {"amount", 1}};
        return post(add, {{"payment_mode", 1},
                          {"payment_date", "2025-03-07"},
                          {"payments", QJsonArray::fromVariantList(QVariantList(count, rupee))}})
            .succeeded();
    }

    NewPayment overTwoBills() const
    {
        return {.partyId = ramesh,
                .paymentMode = 1,
                .paymentDate = "2025-03-07",
                .utr = {},
                .note = "At the door",
                .shares = {{hisSale, 250, 2000}, {m_purchase, 99.5, 300}},
                .billTypes = {Sale, SaleReturn, Purchase, PurchaseReturn}};
    }

    // As each list has them.
    QList<double> dues() const
    {
        const auto balance = [](const InvoiceBill *bill) { return bill ? *bill->balanceDueAmount : -1; };
        const DuePartyListDatum *party = duePartyList->find(ramesh);
        return {account()->ledger()->data().sale.due + account()->ledger()->data().purchase.due,
                party ? party->totalDue.value_or(-1) : -1,
                balance(billList->find(hisSale)) + balance(billList->find(m_purchase)),
                balance(account()->bills()->sales()->find(hisSale)) +
                    balance(account()->bills()->purchases()->find(m_purchase))};
    }

    void loadAll()
    {
        account()->refresh();
        duePartyList->refresh();
        billList->refresh();
        QTRY_COMPARE(dues(), QList<double>(4, 2300));
    }

    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"times", times}});
    }
    void hold(const QString &path, bool holds, int times = 1)
    {
        m_server.control("delay", {{"path", path}, {"ms", holds ? 60'000 : 0}, {"times", times}});
    }

private Q_SLOTS:
    void initTestCase()
    {
        connect(messages.operator->(), &Messages::toast, this,
                [this](const QString &text) { m_said += text; });
        PosUpdates::onReload([this] { ++m_announced; }, {"invoice_update"});
    }

    void init()
    {
        QVERIFY(openFreshShop(m_server, shop));
        m_purchase = saveBill(3, QDate::currentDate(), 300);
        QVERIFY(m_purchase);
        account()->setSeen(this, true); // as by his page
        m_said.clear();
    }

    void aPaymentIsBookedOnceAndLowersEveryList_data()
    {
        QTest::addColumn<bool>("isCut");
        QTest::newRow("answered") << false;
        QTest::newRow("connection cut after the booking") << true;
    }
    void aPaymentIsBookedOnceAndLowersEveryList()
    {
        QFETCH(bool, isCut);
        liveChannel->initializeSocket();
        QTRY_VERIFY(liveChannel->isConnected());
        loadAll();
        m_announced = 0;
        if (isCut) fail(add, 0);
        hold(list, true); // no reload is waited for
        auto first = payments->paymentadd(overTwoBills());
        QVERIFY(!await(payments->paymentadd(overTwoBills())));
        QVERIFY(await(first));
        QTRY_COMPARE(dues(), QList<double>(4, 1950.5));
        hold(list, false);

        QTRY_COMPARE(account()->history()->count(), 3);
        const PartyPayment paidOut = account()->history()->rows()[0],
                           received = account()->history()->rows()[1];
        QVERIFY(!paidOut.isReceived() && received.isReceived());
        QCOMPARE(received.amount, 250);
        QCOMPARE((QStringList{received.orderId, received.paymentMode, received.remark}),
                 (QStringList{"ORD-000002", "Cash", "At the door"}));
        QTRY_VERIFY(payments->invoiceList().find(hisSale));
        QCOMPARE(m_server.requests(add), 1);
        QCOMPARE(m_said, QStringList());
        QTRY_COMPARE(m_announced, 1);
    }

    void aRefusedPaymentChangesNothing()
    {
        const QSignalSpy changed(payments.operator->(), &Payments::duesChanged);
        NewPayment tooMuch = overTwoBills();
        tooMuch.shares[1].amount = 300.01;
        QVERIFY(!await(payments->paymentadd(tooMuch)));
        QCOMPARE(m_said.size(), 1);
        QCOMPARE(changed.size(), 0);
        loadAll();
    }

    void aPaymentInDoubtIsKnownAgainWithTheNewBalances_data()
    {
        QTest::addColumn<QString>("utr");
        QTest::addColumn<QString>("remark");
        QTest::addColumn<QString>("nextDate");
        QTest::addColumn<bool>("isNamed"); // else a second payment may be meant
        const QString sameDay = u"2025-03-07"_s, nextDay = u"2025-03-08"_s;
        QTest::newRow("nothing typed") << QString() << QString() << sameDay << false;
        QTest::newRow("a remark") << QString() << u"At the door"_s << sameDay << true;
        QTest::newRow("a remark, the next day") << QString() << u"At the door"_s << nextDay << false;
        QTest::newRow("a UTR") << u"UTR777"_s << QString() << sameDay << true;
        QTest::newRow("a UTR, the next day") << u"UTR777"_s << QString() << nextDay << true;
    }
    void aPaymentInDoubtIsKnownAgainWithTheNewBalances()
    {
        QFETCH(QString, utr);
        QFETCH(QString, remark);
        QFETCH(QString, nextDate);
        QFETCH(bool, isNamed);
        TestWindow window;
        fail(add, 0);
        fail("bills/getbill/*", 500);
        NewPayment payment = overTwoBills();
        payment.utr = utr;
        payment.note = remark;
        QVERIFY(!await(payments->paymentadd(payment)));
        QCOMPARE(m_said, QStringList{"Payment not confirmed"});
        QTRY_COMPARE(dues(), QList<double>(4, 1950.5));

        payment.paymentDate = nextDate;
        payment.shares = {{m_purchase, 99.5, 200.5}, {hisSale, 250, 1750}};
        auto again = payments->paymentadd(payment);
        QTRY_VERIFY(again.isReady() || window.find("Record again"));
        QCOMPARE(again.isReady(), isNamed);
        window.press(Qt::Key_Escape);
        QCOMPARE(await(again), isNamed);
        QCOMPARE(m_server.requests(add), 1);
        if (!isNamed) return;

        fail(add, 0);
        payment.shares = {{hisSale, 100, 1750}};
        QVERIFY(await(payments->paymentadd(payment))); // found from the balance that the first has left
    }

    void theLastPaymentDoesNotPassForAnUnansweredOne()
    {
        QVERIFY(await(payments->paymentadd(overTwoBills())));
        fail(add, 502);
        QVERIFY(!await(payments->paymentadd(overTwoBills()))); // from lists that were not read again
        QCOMPARE(m_said, QStringList{"Payment not confirmed"});
    }

    void aPageThatWasOpenedAnewIsStillRead()
    {
        const QObject next;
        account()->setSeen(&next, true);
        account()->setSeen(this, false); // the old one's end, which comes late
        account()->follow({BillType::Sale});
        QVERIFY(account()->ledger()->loading());
        account()->setSeen(&next, false);
    }

    void theHistoryHasEachPaymentOnceAndInOrder()
    {
        PaymentHistory *history = account()->history();
        QVERIFY(payElsewhere(43));
        QVERIFY(await(account()->getpaymentlist()));
        const int before = m_server.requests(list); // one of the last test may have come late
        hold(list, true);
        history->loadMore();
        QTRY_COMPARE(m_server.requests(list), before + 1);
        QVERIFY(await(account()->getpaymentlist()));
        hold(list, false);
        QCOMPARE(history->count(), 20);

        QVERIFY(payElsewhere(1)); // shifts the server's pages
        for (const int count : {39, 44, 44}) {
            QVERIFY(history->hasMore());
            history->loadMore();
            QTRY_VERIFY(!history->loading());
            QCOMPARE(history->count(), count);
        }
        QVERIFY(!history->hasMore());

        QVERIFY(await(account()->getpaymentlist()));
        QTRY_VERIFY((history->loadMore(), !history->hasMore()));
        QCOMPARE(history->count(), 45);
        QVERIFY(std::ranges::adjacent_find(history->rows(), std::less_equal(), &PartyPayment::id) ==
                history->rows().end());
    }

    void paymentsAreToldApartWithoutAnIdOfTheirOwn_data()
    {
        QTest::addColumn<QJsonValue>("id");
        QTest::newRow("none") << QJsonValue();
        QTest::newRow("one for all") << QJsonValue(7);
    }

    void paymentsAreToldApartWithoutAnIdOfTheirOwn()
    {
        QFETCH(QJsonValue, id);
        for (int rupees = 1; rupees <= 24; ++rupees)
            QVERIFY(
                post(add, {{"payment_mode", 1},
                           {"payment_date", "2025-03-07"},
                           {"payments", QJsonArray{QJsonObject{{"bill_id", hisSale}, {"amount", rupees}}}}})
                    .succeeded());
        for (int row = 0; row < 20; ++row)
            m_server.control("spoil", {{"path", list},
                                       {"at", QJsonArray{"data", "payments", row, "id"}},
                                       {"value", id},
                                       {"times", 9}});
        m_server.control(
            "spoil", {{"path", list}, {"at", QJsonArray{"data", "payments", 0, "amount"}}, {"value", {}}});

        PaymentHistory *history = account()->history();
        QVERIFY(await(account()->getpaymentlist()));
        QCOMPARE(history->rows()[0].amountText(), "+₹—");
        QTRY_VERIFY((history->loadMore(), !history->hasMore()));
        QCOMPARE(history->count(), 25);
        QCOMPARE(history->rows()[23].amount, 1);
    }

    void theWalkInCustomerIsAnotherOneInEachBusiness()
    {
        PartyAccount *anyone = payments->accountOf(walkIn);
        QVERIFY(await(anyone->getLedger()) && await(anyone->getpaymentlist()));
        QCOMPARE(anyone->ledger()->data().sale, (LedgerSummary::Sums{168, 0, 1}));

        auto late = anyone->getpaymentlist();
        business->setSelectedBusiness(restaurant);
        QVERIFY(!await(late));
        QVERIFY(!anyone->ledger()->wasLoaded() && !anyone->history()->count());
        QVERIFY(await(anyone->getpaymentlist()));
        QCOMPARE(anyone->history()->count(), 1);
        QCOMPARE(anyone->history()->rows()[0].amount, 261);
    }

    void withoutABusinessNothingIsAsked()
    {
        endSession();
        QVERIFY(signIn());
        QVERIFY(!await(account()->getLedger()) && !await(account()->getpaymentlist()));
        QVERIFY(!await(payments->paymentadd(overTwoBills())));
        QCOMPARE(m_server.requests("bills/getledger") + m_server.requests(list) + m_server.requests(add), 0);
    }
};

QUORVAN_TEST(PartyAccountTest)
#include "tst_party_account.moc"

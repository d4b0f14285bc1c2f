#include "business/common_provider.h"
#include "cart/tests/goods.h"
#include "core/translation_service.h"
#include "sale/sale_editor.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class SaleTermsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

    static void offer(const QList<PaymentMethodResult> &methods)
    {
        tillSettings->paymentMethods()->model()->replaceRows(methods);
    }

private Q_SLOTS:
    void init()
    {
        goods::fillStock();
        offer({{.id = 1, .name = u"Cash"_s}, {.id = 2, .name = u"UPI"_s}, {.id = 3, .name = u"Card"_s}});
    }

    void whatIsHandedToTheSave_data()
    {
        QTest::addColumn<int>("party");
        QTest::addColumn<int>("method");
        QTest::addColumn<bool>("isOpen");
        QTest::addColumn<QString>("typed");
        QTest::addColumn<QString>("status");
        QTest::addColumn<double>("received");
        QTest::addColumn<QString>("balance");
        QTest::addColumn<QString>("credit");
        QTest::newRow("walk-in") << 0 << 1 << false << ""
                                 << "cash" << 500.0 << "0.00"
                                 << "";
        QTest::newRow("walk-in, 0 typed") << 0 << 1 << true << "0"
                                          << "cash" << 0.0 << "500.00"
                                          << "500.00";
        QTest::newRow("walk-in, a part") << 0 << 1 << true << "50"
                                         << "cash" << 50.0 << "450.00"
                                         << "450.00";
        QTest::newRow("walk-in, too much") << 0 << 1 << true << "600"
                                           << "cash" << 600.0 << "-100.00"
                                           << "";
        QTest::newRow("named") << 7 << 1 << true << ""
                               << "cash" << 0.0 << "500.00"
                               << "500.00";
        QTest::newRow("named, closed again") << 7 << 1 << false << "50"
                                             << "cash" << 0.0 << "500.00"
                                             << "500.00";
        QTest::newRow("UPI") << 0 << 2 << false << ""
                             << "due" << 500.0 << "0.00"
                             << "";
        QTest::newRow("named, UPI, a part") << 7 << 2 << true << "50"
                                            << "due" << 50.0 << "450.00"
                                            << "";
        QTest::newRow("card") << 7 << 3 << true << "500"
                              << "card" << 500.0 << "0.00"
                              << "";
    }
    void whatIsHandedToTheSave()
    {
        QFETCH(int, party);
        QFETCH(int, method);
        QFETCH(bool, isOpen);
        QFETCH(QString, typed);
        SaleEditor sale;
        sale.draft()->addSerial(goods::Tablet, u"T1"_s);
        sale.draft()->setSelectedParty({.id = party});
        sale.payment()->choose(method);
        sale.totals()->setReceived(typed);
        sale.totals()->setReceivedEnabled(isOpen);

        const BillTerms terms = sale.terms();
        QCOMPARE(terms.totalAmount, 500);
        QCOMPARE(terms.paymentMode, method);
        QTEST(terms.paymentStatus, "status");
        QTEST(terms.receivedAmount, "received");
        QTEST(sale.totals()->balance(), "balance");
        QCOMPARE(sale.totals()->change(), typed == u"600"_s ? u"100.00"_s : QString());
        QTEST(sale.credit(), "credit");
    }

    void paidInFullFollowsTheBill()
    {
        SaleEditor sale;
        DraftTotals *totals = sale.totals();
        sale.draft()->setSelectedParty({.id = 7});
        sale.draft()->addSerial(goods::Tablet, u"T1"_s);
        totals->setReceivedEnabled(true);
        totals->setReceived(u"50"_s);
        totals->setPaidInFull(true);
        QCOMPARE(sale.terms().receivedAmount, 500);
        sale.draft()->addSerial(goods::Tablet, u"T2"_s);
        sale.draft()->setSelectedParty({.id = 7, .partyName = u"Imran"_s}); // his record was edited
        QCOMPARE(sale.terms().receivedAmount, 1000);
        totals->setReceived(u"50"_s);
        QVERIFY(!totals->isPaidInFull());
        QCOMPARE(sale.credit(), u"950.00"_s);
    }

    void paidInFullEndsWithTheCustomer()
    {
        SaleEditor sale;
        sale.draft()->setSelectedParty({.id = 7});
        sale.totals()->setPaidInFull(true);
        sale.draft()->setSelectedParty({.id = 8});
        sale.draft()->setSelectedParty({.id = 7});
        QVERIFY(!sale.totals()->isPaidInFull());
    }

    void upiIsUpiWhateverItsName()
    {
        offer({{.id = 1, .name = u"Cash"_s}, {.id = 2, .name = u"UPI / QR"_s}});
        SaleEditor sale;
        sale.payment()->choose(2);
        QCOMPARE(sale.terms().paymentStatus, u"due"_s);
    }

    void cashIsShownInTheUsersLanguageAndSavedInTheServers()
    {
        TranslationService::instance().changeLanguage(u"hi"_s);
        const auto inEnglish = qScopeGuard([] { TranslationService::instance().changeLanguage(u"en"_s); });
        SaleEditor sale;
        QCOMPARE(sale.payment()->shownName(), u"नकद"_s);
        QCOMPARE(sale.terms().paymentStatus, u"cash"_s);
        sale.payment()->choose(3);
        QCOMPARE(sale.payment()->shownName(), u"Card"_s);
    }

    void aRoundOffGoesOutOnlyWhileItIsOpen()
    {
        SaleEditor sale;
        sale.totals()->setRoundOffEnabled(true);
        QCOMPARE(sale.terms().roundOffType, BillTerms::RoundOff::Subtract);
        QVERIFY(!sale.terms().roundOffAmount);
        sale.totals()->setRoundOff(u"0.4"_s);
        QCOMPARE(sale.terms().roundOffAmount, 0.4);
        sale.totals()->setRoundOffEnabled(false);
        QCOMPARE(sale.terms().roundOffType, BillTerms::RoundOff::Off);
        QVERIFY(!sale.terms().roundOffAmount);
    }

    void withoutCashInTheListTheShownMethodIsSaved()
    {
        offer({{.id = 3, .name = u"Card"_s}, {.id = 2, .name = u"UPI"_s}});
        const SaleEditor sale;
        QCOMPARE(sale.terms().paymentMode, 3);
        QCOMPARE(sale.terms().paymentStatus, u"card"_s);
    }
};

QUORVAN_TEST(SaleTermsTest)
#include "tst_sale_terms.moc"

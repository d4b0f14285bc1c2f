#include "bills/get_bill.h"
#include "business/tests/save_bill.h"
#include "core/clock.h"
#include "paper/pages/pdf_file.h"
#include "parties/due_party_list.h"
#include "parties/party_pages.h"
#include "payments/payments.h"
#include "shell/tests/walk.h"
#include <QProcess>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

// What a customer owes, reckoned by hand and held against the home, his page, the payment sheet and his
// papers.
//
//                                       he owes   first bill   return   second bill
//    500 on credit, 300 of it paid          200          200
//    250 of it brought back on credit       -50            0       50
//    100 on credit                           50            0        0            50
//    50 paid                                  0            0        0             0
class CustomersMonthsTest : public Walk {
    Q_OBJECT

    static constexpr int imran = 2; // owes nothing in the start data

    void click(const QString &text)
    {
        QTRY_VERIFY2(shows(text), qPrintable(text + " in " + m_window->read()));
        Clock::stopAt(Clock::now() + 1000); // no double click
        m_window->grabWindow();
        QVERIFY2(m_window->click(text), qPrintable(text));
    }

    static int save(int type, int pieces, int original = 0) // at 50
    {
        return saveBill({{"bill_type", type},
                         {"party_id", imran},
                         {"ref_bill_id", original},
                         {"invoice_date", QDate::currentDate().toString(Qt::ISODate)},
                         {"products", uR"([{"stock_id": 3, "quantity": "%1", "rate": 50}])"_s.arg(pieces)}});
    }

    static void pay(int bill, double amount)
    {
        QVERIFY(await(payments->paymentadd({.partyId = imran,
                                            .paymentMode = 1,
                                            .paymentDate = QDate::currentDate().toString(Qt::ISODate),
                                            .utr = {},
                                            .note = {},
                                            .shares = {{bill, amount, amount}},
                                            .billTypes = {BillType::Sale}})));
    }

    static QString paperOf(int bill)
    {
        BillOnPaper paper;
        paper.bill = await(getgetbill(bill)).value();
        paper.settings.invoice.showCustomerDueBalance = true;
        const QTemporaryDir folder;
        const QString file = QCoro::waitFor(pages::generatePdfFile(paper, folder.path()));
        QProcess reader;
        reader.start(u"pdftotext"_s, {u"-layout"_s, file, u"-"_s});
        reader.waitForFinished();
        return QString::fromUtf8(reader.readAllStandardOutput()).simplified();
    }

    // Empty: nothing is due there.
    void verifyOwes(const QString &home, const QString &page, const QString &sheet,
                    const QMap<int, QString> &papers)
    {
        if (panelNavProvider->top()) panelNavProvider->top()->close();
        QVERIFY(await(duePartyList->load()));
        const DuePartyListDatum *party = duePartyList->find(imran);
        QCOMPARE(party ? QString::number(*party->totalDue, 'f', 2) : QString(), home);
        if (party) QTRY_VERIFY(shows(u'₹' + home));

        PartyPages::openLedger({.id = imran, .partyName = u"Imran Khan"_s});
        sees(u"Overdue Invoices|₹%1|"_s.arg(page));
        click(u"Sales (*"_s);
        click(u"Collect Payment"_s);
        sees(u"Total Due Balance|₹"_s + sheet);
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(!shows(u"Total Due Balance"_s));
        for (const auto &[bill, due] : papers.asKeyValueRange()) {
            const QString paper = paperOf(bill);
            QVERIFY2(due.isEmpty() ? !paper.contains(u"Balance Due")
                                   : paper.contains(u"Balance Due ₹"_s + due),
                     qPrintable(paper));
        }
    }

private Q_SLOTS:
    void endWithoutADebt()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        openHome();

        const int first = save(1, 10);
        pay(first, 300);
        verifyOwes(u"200.00"_s, u"200.00"_s, u"200.00"_s, {{first, u"200.00"_s}});
        if (QTest::currentTestFailed()) return;
        const int back = save(2, 5, first);
        verifyOwes({}, u"-50.00"_s, u"0.00"_s, {{first, {}}, {back, {}}});
        if (QTest::currentTestFailed()) return;
        click(u"Sale Return (*"_s);
        QTRY_VERIFY(shows(u"To pay: ₹50.00"_s));
        const int second = save(1, 2);
        verifyOwes(u"50.00"_s, u"50.00"_s, u"50.00"_s, {{first, {}}, {second, u"50.00"_s}});
        if (QTest::currentTestFailed()) return;
        pay(second, 50);
        verifyOwes({}, u"0.00"_s, u"0.00"_s, {{first, {}}, {back, {}}, {second, {}}});
        if (QTest::currentTestFailed()) return;

        for (const BillType type : {BillType::Sale, BillType::SaleReturn}) {
            BillBucket *bills = payments->accountOf(imran)->bills()->bucket(type);
            QVERIFY(await(bills->load()) && bills->count() > 1);
            for (const InvoiceBill &bill : bills->rows())
                QVERIFY(bill.partyCard().isPaid && bill.partyCard().due.isEmpty());
        }
    }

    void cleanup() { close(); }
};

QUORVAN_TEST(CustomersMonthsTest)
#include "tst_customers_months.moc"

#include "bills/card/saved_bills.h"
#include "bills/invoice_bill.h"
#include "core/clock.h"
#include "core/pages/pages.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/testing.h"
#include <QJsonDocument>

class BillCardTest : public QObject {
    Q_OBJECT

private Q_SLOTS:
    void says_data()
    {
        QTest::addColumn<QByteArray>("fields");
        QTest::addColumn<QString>("said"); // name, date, total, due, state
        const auto row = [](const char *name, const QByteArray &fields, const QString &said) {
            QTest::newRow(name) << fields << said;
        };
        row("on credit",
            R"("status": "1", "party_name": " ravi kumar", "invoice_date": "2025-03-07", "balance_due_amount": "50.5")",
            "RAVI|07 Mar 2025|900.00|50.50|published");
        row("cash", R"("status": "1", "party_id": 0, "party_name": "Walk In Customer")",
            "||900.00||published");
        row("paid", R"("status": "1", "balance_due_amount": "0.00")", "||900.00||published");
        row("purchase", R"("status": "1", "bill_type": 3, "last_paid_amount": "400")", "||900.00||published");
        row("return", R"("status": "1", "bill_type": 2)", "||Return 900.00||published");
        row("purchase return", R"("status": "1", "bill_type": 4)", "||Return 900.00||published");
        row("draft", R"("status": "2", "balance_due_amount": "900")", "||900.00||draft");
        row("cancelled", R"("status": "3", "balance_due_amount": "900")", "||900.00||cancelled");
        row("unknown state", R"("status": "4")", "||900.00||");
        row("without a total", R"("status": "1", "total_amount": null)", "||—||published");
        row("without a balance", R"("status": "1", "paid_amount": "850")", "||900.00|50.00|published");
    }

    void says()
    {
        QFETCH(QByteArray, fields);
        const QByteArray json = R"({"id": 1, "total_amount": "900", )" + fields + "}"; // the last one counts
        const BillCard card = InvoiceBill::fromJson(QJsonDocument::fromJson(json).object())->card();
        const QString state = card.isPublished ? "published"
                              : card.isDraft   ? "draft"
                              : card.isCancel  ? "cancelled"
                                               : "";
        const QString total = (card.isReturn ? "Return " : "") + card.total;
        QTEST(QStringList({card.name, card.date, total, card.due, state}).join('|'), "said");
    }

    void aBillIsOpenOnlyOnce()
    {
        Pages::add("BillInvoiceScreen", QUrl("qrc:/unseen.qml"));
        for (const char *order : {"A", "A", "B", "A"}) {
            Clock::stopAt(Clock::now() + 1000); // no double click
            SavedBills::openInvoice(order);
        }
        Clock::run();
        QStringList open;
        for (const PanelPage *page : panelNavProvider->stack())
            open += page->properties().value("orderId").toString();
        QCOMPARE(open, (QStringList{"B", "A"}));
    }
};

QUORVAN_TEST(BillCardTest)
#include "tst_bill_card.moc"

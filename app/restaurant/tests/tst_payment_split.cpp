/*
 * Checks how the shares of a payment are judged against the amount due, and which of them become
 * payments to send. A small builder turns a text such as "600|400" into a split with four methods.
 * The data-driven test reads the sum, the field errors and the warning of such a split, and the
 * other test reads the JSON of its payments.
 */
#include "restaurant/settling/payment_split.h"
#include "testing/testing.h"
#include <QJsonDocument>

class PaymentSplitTest : public QObject {
    Q_OBJECT

    // The amounts are those of cash, UPI, card and what is cash by its name alone: "600|400".
    static PaymentSplit splitOf(double due, const QString &amounts)
    {
        PaymentSplit split{due};
        for (const auto &[id, name] : {std::pair(1, "Notes"), {2, "UPI"}, {3, "Card"}, {7, "Cash card"}})
            split.shares += PaymentSplit::Share{{.id = id, .name = name}};
        // Parts fill the shares from the left and the rest keep their default text: "600|400" sets
        // ids 1 and 2. A fifth part would have no share to go to.
        for (int index = 0; const QString &amount : amounts.split('|'))
            split.shares[index++].amountText = amount;
        return split;
    }

private Q_SLOTS:
    void theSumIsJudged_data()
    {
        QTest::addColumn<double>("due");
        QTest::addColumn<QString>("amounts");
        QTest::addColumn<bool>("matches");
        QTest::addColumn<QString>("errors");
        QTest::addColumn<QString>("warning");
        const QString over = "Total cannot be more than the amount due.";
        const QString only = "Only ₹%1 is left to settle. Reduce another method's amount first.";
        const QString cash = "Cash already has ₹800.00. Reduce the Cash amount first.";

        // Three bars are four empty field errors joined. A lone "." counts as no amount, but is no
        // error either.
        QTest::newRow("nothing") << 1000.0 << "|." << false << "|||"
                                 << "";
        QTest::newRow("exact") << 1000.0 << "600|400" << true << "|||"
                               << "";
        // In doubles 0.1 + 0.2 comes out slightly above 0.3, so a bare comparison would fail here.
        QTest::newRow("0.1 + 0.2") << 0.3 << "0.1|0.2" << true << "|||"
                                   << "";
        QTest::newRow("a paisa short") << 1000.0 << "||999.99" << false << "|||"
                                       << "Settle the full amount: ₹0.01 still remaining.";
        QTest::newRow("a paisa over")
            << 1000.0 << "1000.01" << false << "Amount cannot be more than ₹1000.00.|||" << over;
        QTest::newRow("cash and card") << 1000.0 << "800||300" << false << "||" + cash + "|" << over;
        QTest::newRow("cash and a cash card") << 1000.0 << "800|||300" << false << "|||" + cash << over;
        // Each field is told what the other one leaves: 1000 - 800 = 200 for UPI, 1000 - 300 = 700
        // for the card.
        QTest::newRow("no cash") << 1000.0 << "|300|800" << false
                                 << "|" + only.arg("200.00") + "|" + only.arg("700.00") + "|" << over;
        // 1000 - 1200 is below zero and is shown as 0.00; the card could have 1000 - 1 = 999.
        QTest::newRow("nothing left") << 1000.0 << "|1|1200" << false
                                      << "|" + only.arg("0.00") + "|" + only.arg("999.00") + "|" << over;
    }

    void theSumIsJudged()
    {
        QFETCH(double, due);
        QFETCH(QString, amounts);
        const PaymentSplit split = splitOf(due, amounts);
        QStringList errors;
        for (const PaymentSplit::Share &share : split.shares)
            errors += split.fieldError(share);
        QTEST(split.matches(), "matches");
        QTEST(errors.join('|'), "errors");
        QTEST(split.warning(), "warning");
    }

    void onlyWhatIsPaidIsSentAndCashHasNoReference()
    {
        PaymentSplit split = splitOf(1000, "250.00|250.50|0|499.5");
        for (PaymentSplit::Share &share : split.shares)
            share.utr = " utr123 ";
        QByteArray sent;
        for (const SettlePayment &payment : split.payments())
            sent += QJsonDocument(payment.toJson()).toJson(QJsonDocument::Compact);
        // The share of 0 is left out, the reference is trimmed, and id 7 keeps its reference
        // although its name says cash. QJsonObject writes its keys sorted, so the text can be
        // compared.
        QCOMPARE(sent, R"({"amount":250,"payment_mode":1}{"amount":250.5,"payment_mode":2,"utr":"utr123"})"
                       R"({"amount":499.5,"payment_mode":7,"utr":"utr123"})");
    }
};

QUORVAN_TEST(PaymentSplitTest)
#include "tst_payment_split.moc"

#include "business/settings/upi_link.h"
#include "testing/testing.h"

class UpiLinkTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void link_data()
    {
        QTest::addColumn<QString>("id");
        QTest::addColumn<double>("amount");
        QTest::addColumn<QString>("invoice");
        QTest::addColumn<QString>("query");
        QTest::newRow("a valid id stays") << "a.b-c_9@bank" << 1500.0 << "INV-7"
                                          << "pa=a.b-c_9@bank&am=1500.00&cu=INR&tn=PaymentFor_INV-7";
        QTest::newRow("blank and slash") << "ab@up" << 1234.5 << "INV 7/A"
                                         << "pa=ab@up&am=1234.50&cu=INR&tn=PaymentFor_INV%207%2FA";
        QTest::newRow("no number") << "ab@up" << 0.1 + 0.2 << ""
                                   << "pa=ab@up&am=0.30&cu=INR&tn=PaymentFor_";
        QTest::newRow("an id can't set the amount") << "a~@up&am=1" << 99.5 << "7"
                                                    << "pa=a%7E@up%26am%3D1&am=99.50&cu=INR&tn=PaymentFor_7";
        QTest::newRow("nor can a number")
            << "ab@up" << 5.0 << "(क)!*'~&am=%1"
            << "pa=ab@up&am=5.00&cu=INR&tn=PaymentFor_(%E0%A4%95)!*'~%26am%3D%251";
    }
    void link()
    {
        QFETCH(QString, id);
        QFETCH(double, amount);
        QFETCH(QString, invoice);
        QFETCH(QString, query);
        QCOMPARE(upiPaymentLink(id, amount, invoice), "upi://pay?" + query);
    }
};

QUORVAN_TEST(UpiLinkTest)
#include "tst_upi_link.moc"

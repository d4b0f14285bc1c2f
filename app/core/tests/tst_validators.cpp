#include "core/formats/validators.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class ValidatorsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void gstNumber_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("valid");
        QTest::newRow("good") << "22AAAAA0000A1Z5" << true;
        QTest::newRow("small letters and spaces") << " 22 aaaaa0000a1z5 " << true;
        QTest::newRow("last state") << "38AAAAA0000A1Z5" << true;
        QTest::newRow("no such state") << "39AAAAA0000A1Z5" << false;
        QTest::newRow("state 00") << "00AAAAA0000A1Z5" << false;
        QTest::newRow("14 characters") << "22AAAAA0000A1Z" << false;
        QTest::newRow("16 characters") << "22AAAAA0000A1Z55" << false;
        QTest::newRow("no Z") << "22AAAAA0000A1Y5" << false;
        QTest::newRow("entity 0") << "22AAAAA0000A0Z5" << false;
        QTest::newRow("empty") << "" << false;
    }

    void gstNumber()
    {
        QFETCH(QString, text);
        QTEST(extString::isValidGST(text), "valid");
    }

    void upiId_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<bool>("valid");
        QTest::newRow("good") << "asha.stores-1_a@okbank" << true;
        QTest::newRow("one character before @") << "a@okbank" << false;
        QTest::newRow("one character after @") << "asha@o" << false;
        QTest::newRow("digit after @") << "asha@bank1" << false;
        QTest::newRow("two @") << "asha@ok@bank" << false;
        QTest::newRow("line end") << "asha@bank\n" << false;
        QTest::newRow("empty") << "" << false;
    }

    void upiId()
    {
        QFETCH(QString, text);
        QTEST(extString::isValidUpiId(text), "valid");
    }

    void cleanInt_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<qint64>("number");
        QTest::newRow("phone number") << "+91 98765-43210" << 919876543210LL;
        QTest::newRow("no digit") << "none" << 0LL;
        QTest::newRow("too long") << "1234567890123456789012" << 567890123456789012LL;
    }

    void cleanInt()
    {
        QFETCH(QString, text);
        QTEST(StringToIntClean::toCleanInt(text), "number");
    }
};

QUORVAN_TEST(ValidatorsTest)
#include "tst_validators.moc"

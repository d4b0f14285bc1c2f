#include "chat/encrypt_data.h"
#include "testing/testing.h"
#include <stdexcept>

using namespace Qt::StringLiterals;

class EncryptionTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void roomKeys()
    {
        QCOMPARE(KeyGenerator::generateKeyFromRoomCode(u"ROOM-42"_s), u"d8786f698d307c5dc785226a2d0d36fe"_s);
        QCOMPARE(KeyGenerator::generateKeyFromRoomCode(u"कमरा"_s), u"5f50d2affe04604d5a009a0bea94b774"_s);
    }

    // As `openssl enc -aes-256-ecb` has it.
    void messages_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("encrypted");
        QTest::newRow("empty") << u""_s << u"fKXhJ+p5GXnzxO5PZFukog=="_s;
        QTest::newRow("short") << u"Namaste"_s << u"+lgNN3S3IiHH1+qSCRmJbA=="_s;
        QTest::newRow("one block") << u"0123456789abcdef"_s
                                   << u"sJAhoACac3S8oUFY8nknU3yl4SfqeRl588TuT2RbpKI="_s;
        QTest::newRow("Hindi") << u"नमस्ते ₹50"_s << u"Wa5spkRaoneBXq+oZJQMJSVN41jjYyn/wRKU4g7F4Ro="_s;
    }

    void messages()
    {
        QFETCH(QString, text);
        QTEST(EncryptData::encryptAES(u"d8786f698d307c5dc785226a2d0d36fe"_s, text), "encrypted");
    }

    void refusesKeysOfAnotherLength()
    {
        for (const int length : {31, 33})
            QVERIFY_THROWS_EXCEPTION(std::invalid_argument,
                                     EncryptData::encryptAES(QString(length, u'k'), u"text"_s));
    }
};

QUORVAN_TEST(EncryptionTest)
#include "tst_encryption.moc"

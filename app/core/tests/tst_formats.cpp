#include "core/formats/formats.h"
#include "core/invitation.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class FormatsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void chatTime_data()
    {
        QTest::addColumn<QDateTime>("time");
        QTest::addColumn<QString>("text");
        const QDateTime today = QDate::currentDate().startOfDay();
        const QLocale english(QLocale::English);
        QTest::newRow("today") << today.addSecs(13 * 3600 + 5 * 60) << "1:05 PM";
        QTest::newRow("midnight") << today << "Yesterday";
        QTest::newRow("last night") << today.addSecs(-60) << "Yesterday";
        QTest::newRow("almost a week ago")
            << today.addSecs(-7 * 24 * 3600 + 1) << english.dayName(today.date().dayOfWeek());
        QTest::newRow("long ago") << QDateTime(QDate(2024, 3, 5), QTime(12, 0)) << "05 Mar 2024";
    }

    void chatTime()
    {
        QFETCH(QDateTime, time);
        QTEST(utils::formatDateTime(time), "text");
    }

    void hour_data()
    {
        QTest::addColumn<QString>("time");
        QTest::addColumn<QString>("text");
        QTest::newRow("afternoon") << "13:05:00"
                                   << "1:05 pm";
        QTest::newRow("after midnight") << "00:30"
                                        << "12:30 am";
        QTest::newRow("noon") << "12:00"
                              << "12:00 pm";
        QTest::newRow("no minutes") << "9"
                                    << "9";
        QTest::newRow("letters") << "ab:cd"
                                 << "ab:cd";
    }

    void hour()
    {
        QFETCH(QString, time);
        QTEST(TimeFormatExtension::toAMPM(time), "text");
    }

    void titleCase_data()
    {
        QTest::addColumn<QString>("text");
        QTest::addColumn<QString>("title");
        QTest::newRow("empty") << ""
                               << "";
        QTest::newRow("any case") << "asha  VERMA"
                                  << "Asha Verma";
        QTest::newRow("blanks around") << "  till 2 "
                                       << " Till 2 ";
        QTest::newRow("Hindi") << "आशा स्टोर"
                               << "आशा स्टोर";
    }

    void titleCase()
    {
        QFETCH(QString, text);
        QTEST(StringCasingExtension::toTitleCase(text), "title");
    }

    void size_data()
    {
        QTest::addColumn<qint64>("bytes");
        QTest::addColumn<QString>("text");
        QTest::newRow("nothing") << 0LL << "0.00 B";
        QTest::newRow("below a step") << 1023LL << "1023.00 B";
        QTest::newRow("a step") << 1024LL << "1.00 KB";
        QTest::newRow("half a step") << 1536LL << "1.50 KB";
        QTest::newRow("beyond the last unit") << 5 * (1LL << 50) << "5120.00 TB";
    }

    void size()
    {
        QFETCH(qint64, bytes);
        QTEST(abc::strFormattedSize(bytes), "text");
    }

    void billHeading()
    {
        QCOMPARE(TransactionTypeExtension::transactionType(1), u"SALE INVOICE"_s);
        QCOMPARE(TransactionTypeExtension::transactionType(4), u"PURCHASE RETURN"_s);
        QCOMPARE(TransactionTypeExtension::transactionType(0), u"UNKNOWN"_s);
        QCOMPARE(TransactionTypeExtension::transactionType(5), u"UNKNOWN"_s);
    }

    void invitation()
    {
        const QString plain = Appconst::invite({});
        QVERIFY(
            plain.contains(u"\n\n👉 Download Quorvan Now:\nhttps://quorvan.example/download\n\nOne App."_s));
        QVERIFY(!plain.contains(u"referral"_s));
        const QString withCode = Appconst::invite(u"AB12"_s);
        QVERIFY(withCode.contains(u"\n\n🎁 *Use my referral code: AB12*\n\n👉 Download"_s));
        QVERIFY(withCode.contains(u"/download?ref=AB12\n"_s));
    }
};

QUORVAN_TEST(FormatsTest)
#include "tst_formats.moc"

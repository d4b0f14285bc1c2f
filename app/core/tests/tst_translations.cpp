#include "core/screen_engine.h"
#include "core/storage/data_folder.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "testing/testing.h"
#include <QDir>
#include <QFile>
#include <QQmlComponent>

using namespace Qt::StringLiterals;

class TranslationsTest : public QObject {
    Q_OBJECT

    static void save(const QString &language, const QByteArray &texts)
    {
        const QString folder = DataFolder::documents() + u"/i18n"_s;
        QDir().mkpath(folder);
        QFile file(folder + u'/' + language + u".json"_s);
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(texts);
    }

private Q_SLOTS:
    void cleanup() { QDir(DataFolder::documents()).removeRecursively(); }

    void lookup_data()
    {
        QTest::addColumn<QString>("key");
        QTest::addColumn<QVariantMap>("args");
        QTest::addColumn<QString>("text");
        QTest::newRow("own text") << "hello" << QVariantMap() << u"नमस्ते"_s;
        QTest::newRow("in a group") << "bill.paid" << QVariantMap() << "chukta";
        QTest::newRow("not in Hindi") << "privacy" << QVariantMap() << u"प्राइवेसी"_s;
        QTest::newRow("in no language") << "nowhere" << QVariantMap() << "nowhere";
        QTest::newRow("into a text") << "hello.there" << QVariantMap() << "hello.there";
        QTest::newRow("a group") << "bill" << QVariantMap() << "bill";
        QTest::newRow("a full stop in a name") << "Bill No." << QVariantMap() << "Bill No.";
        QTest::newRow("not a text") << "number" << QVariantMap() << "number";
        QTest::newRow("filled") << "people" << QVariantMap{{u"count"_s, 3}} << "3 of {all}, 3";
        QTest::newRow("a value like a placeholder")
            << "people" << QVariantMap{{u"count"_s, u"{all}"_s}, {u"all"_s, 1}} << "{all} of 1, {all}";
        QTest::newRow("a value with signs for right-to-left writing")
            << "people" << QVariantMap{{u"count"_s, u"\u202Eक्\u200Dष\u2066\u2069\u202A"_s}}
            << u"क्\u200Dष of {all}, क्\u200Dष"_s;
        QTest::newRow("nothing to fill") << "hello" << QVariantMap{{u"count"_s, 3}} << u"नमस्ते"_s;
    }

    void lookup()
    {
        save(u"hi"_s, R"({"hello": "नमस्ते", "bill": {"paid": "chukta"}, "number": 1, "Bill No.": "x",
                          "people": "{count} of {all}, {count}"})");
        TranslationService::instance().changeLanguage(u"hi"_s);
        QFETCH(QString, key);
        QFETCH(QVariantMap, args);
        QTEST(qsTr(key, args), "text");
    }

    void ourWordStandsBehindTheServersName()
    {
        const auto listed = [](const char *language) {
            translationProvider->changeLanguage(QString::fromLatin1(language));
            return QStringList{translationProvider->listed(u"Gram"_s),
                               translationProvider->listed(u"GRAM"_s, u"GM"_s),
                               translationProvider->listed(u"Thela"_s)};
        };
        QCOMPARE(listed("hi"), QStringList({u"Gram (ग्राम)"_s, u"GRAM (GM, ग्राम)"_s, u"Thela"_s}));
        QCOMPARE(listed("en"), QStringList({u"Gram"_s, u"GRAM (GM)"_s, u"Thela"_s}));
    }

    void languages_data()
    {
        QTest::addColumn<QString>("asked");
        QTest::addColumn<QByteArray>("saved");
        QTest::addColumn<QString>("current");
        QTest::addColumn<QString>("privacy");
        QTest::newRow("English") << "en" << QByteArray() << "en"
                                 << "Privacy";
        QTest::newRow("Hindi") << "hi" << QByteArray() << "hi" << u"प्राइवेसी"_s;
        QTest::newRow("saved file wins") << "hi" << QByteArray(R"({"privacy": "niji"})") << "hi"
                                         << "niji";
        QTest::newRow("damaged file") << "hi" << QByteArray("{\"privacy\": ") << "hi" << u"प्राइवेसी"_s;
        QTest::newRow("a list") << "hi" << QByteArray("[1]") << "hi" << u"प्राइवेसी"_s;
        QTest::newRow("lacks the text") << "ta" << QByteArray(R"({"other": "x"})") << "ta"
                                        << "Privacy";
        QTest::newRow("unknown") << "fr" << QByteArray() << "en"
                                 << "Privacy";
        QTest::newRow("empty") << "" << QByteArray() << "en"
                               << "Privacy";
    }

    void languages()
    {
        QFETCH(QString, asked);
        QFETCH(QByteArray, saved);
        if (!saved.isEmpty()) save(asked, saved);
        TranslationService::instance().changeLanguage(asked);
        QTEST(TranslationService::instance().currentLanguage(), "current");
        QTEST(qsTr(u"privacy"_s), "privacy");
    }

    void screensFollowTheLanguage()
    {
        save(u"hi"_s, R"({"people": "{count} log"})");
        translationProvider->changeLanguage(u"en"_s);
        QQmlEngine engine;
        prepareEngine(&engine);
        QQmlComponent screen(&engine);
        screen.setData(R"(import QtQml
            import Quorvan.Core
            QtObject {
                property string plain: qsTr("privacy")
                property string filled: Texts.fill(qsTr("people"), {count: 3})
                property string language: Texts.currentLang
            })",
                       {});
        const std::unique_ptr<QObject> shown(screen.create());
        QVERIFY2(shown, qPrintable(screen.errorString()));
        QCOMPARE(shown->property("plain"), u"Privacy"_s);
        QCOMPARE(shown->property("filled"), u"people"_s);

        translationProvider->changeLanguage(u"hi"_s);
        QCOMPARE(shown->property("plain"), u"प्राइवेसी"_s);
        QCOMPARE(shown->property("filled"), u"3 log"_s);
        QCOMPARE(shown->property("language"), u"hi"_s);
    }
};

QUORVAN_TEST(TranslationsTest)
#include "tst_translations.moc"

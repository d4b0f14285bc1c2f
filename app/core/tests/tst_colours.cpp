#include "core/formats/hex_color.h"
#include "core/storage/pref_utils.h"
#include "core/theme.h"
#include "testing/flaws.h"
#include "testing/testing.h"
#include <QApplication>
#include <QPalette>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class ColoursTest : public QObject {
    Q_OBJECT

    static void makeSystem(const QColor &window, const QColor &text)
    {
        QPalette palette;
        palette.setColor(QPalette::Window, window);
        palette.setColor(QPalette::WindowText, text);
        QApplication::setPalette(palette);
    }

    static QList<QString> look()
    {
        return {theme->darkMode() ? u"dark"_s : u"light"_s, theme->primaryColor().name()};
    }

private Q_SLOTS:
    void cleanup()
    {
        appContainer.clear();
        PrefUtils::clearPrefs();
        QApplication::setPalette({});
    }

    void hexColor_data()
    {
        QTest::addColumn<QString>("hex");
        QTest::addColumn<QString>("colour"); // empty: none
        QTest::addColumn<bool>("validFromServer");
        QTest::newRow("with #") << "#1d262c"
                                << "#ff1d262c" << true;
        QTest::newRow("without #") << "1D262C"
                                   << "#ff1d262c" << false;
        QTest::newRow("with alpha") << "#80FF0000"
                                    << "#80ff0000" << false;
        QTest::newRow("short form") << "#FFF"
                                    << "#00000fff" << true;
        QTest::newRow("five digits") << "#12345"
                                     << "#00012345" << false;
        QTest::newRow("empty") << ""
                               << "" << false;
        QTest::newRow("a word") << "NULL"
                                << "" << false;
        QTest::newRow("a C number") << "0x123456"
                                    << "" << false;
        QTest::newRow("a space") << "#12 456"
                                 << "" << false;
        QTest::newRow("a line end") << "#123456\n"
                                    << "" << false;
    }

    void hexColor()
    {
        QFETCH(QString, hex);
        const HexColor colour(hex);
        QTEST(colour.isValid() ? colour.name(QColor::HexArgb) : QString(), "colour");
        QTEST(utils::isValidHex(hex), "validFromServer");
    }

    void aStateCanBeReadOnEveryGround()
    {
        for (const QColor &state :
             {Theme::good(), theme->pending(), Theme::alert(), Theme::danger(), Theme::success()})
            for (const QColor &ground : {QColor(u"#FFFFFF"), QColor(u"#1D262C"), QColor(u"#2A353D")}) {
                const QColor text = Theme::textIn(state, ground);
                QVERIFY(contrast(text, ground) > 4.5);
                QVERIFY(std::abs(text.hslHue() - state.hslHue()) <= 2);
            }
    }

    void theAccentCanBeRead_data()
    {
        QTest::addColumn<QString>("accent");
        QTest::addColumn<QString>("onLightPage");
        QTest::addColumn<QString>("onFill");
        QTest::newRow("blue") << "#336FBF"
                              << "#336fbf"
                              << "#ffffff";
        QTest::newRow("yellow") << "#FFEB3B"
                                << "#000000"
                                << "#000000";
        QTest::newRow("white") << "#FFFFFF"
                               << "#000000"
                               << "#000000";
    }

    void theAccentCanBeRead()
    {
        QFETCH(QString, accent);
        theme->choose(Theme::Light);
        theme->changeAccent(accent);
        QTEST(theme->accent().name(), "onLightPage");
        QTEST(Theme::textOn(theme->primaryColor()).name(), "onFill");

        theme->choose(Theme::Dark);
        QCOMPARE(theme->accent().name(), u"#ffffff"_s);
    }

    void choiceHoldsAfterARestart()
    {
        PrefUtils::setprimarycolor(u"#aa0000"_s);
        theme->choose(Theme::Dark);
        QCOMPARE(look(), QList({u"dark"_s, u"#000000"_s}));

        appContainer.clear();
        theme->applyStored();
        QCOMPARE(look(), QList({u"dark"_s, u"#000000"_s}));
        QCOMPARE(theme->choice(), Theme::Dark);

        theme->choose(Theme::Light);
        QCOMPARE(look(), QList({u"light"_s, u"#aa0000"_s}));
    }

    void followsTheSystem()
    {
        makeSystem(Qt::white, Qt::black);
        theme->choose(Theme::FollowSystem);
        QCOMPARE(look()[0], u"light"_s);
        QSignalSpy changes(theme.operator->(), &Theme::changed);
        makeSystem(Qt::black, Qt::white);
        QCOMPARE(look(), QList({u"dark"_s, u"#000000"_s}));
        QCOMPARE(changes.size(), 1);

        theme->choose(Theme::Light);
        makeSystem(Qt::white, Qt::black);
        makeSystem(Qt::black, Qt::white);
        QCOMPARE(look()[0], u"light"_s);
    }

    void serverChangesTheAccent_data()
    {
        QTest::addColumn<QString>("sent");
        QTest::addColumn<QString>("accent");
        QTest::newRow("a colour") << "#00AA00"
                                  << "#00aa00";
        QTest::newRow("short form") << "#0A0"
                                    << "#00aa00";
        QTest::newRow("five digits") << "#00AA0"
                                     << "#000000";
        QTest::newRow("a name") << "green"
                                << "#000000";
    }

    void serverChangesTheAccent()
    {
        theme->choose(Theme::Dark);
        QFETCH(QString, sent);
        theme->changeAccent(sent);
        QTEST(theme->primaryColor().name(), "accent");
        QVERIFY(theme->darkMode());
    }
};

QUORVAN_TEST(ColoursTest)
#include "tst_colours.moc"

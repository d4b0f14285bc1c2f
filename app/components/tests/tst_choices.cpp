#include "navigation/back_step.h"
#include "navigation/panel_navigation_provider.h"
#include "testing/screen.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class ChoicesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void starsMeanWhereTheyAreTouched_data()
    {
        QTest::addColumn<qreal>("share"); // of the five stars' width
        QTest::addColumn<qreal>("rating");
        QTest::newRow("left edge") << 0.0 << 0.5;
        QTest::newRow("first star, left half") << 0.09 << 0.5;
        QTest::newRow("first star, right half") << 0.15 << 1.0;
        QTest::newRow("third star") << 0.41 << 2.5;
        QTest::newRow("last star") << 0.95 << 5.0;
        QTest::newRow("beside the stars") << 1.2 << 3.5;
    }

    void starsMeanWhereTheyAreTouched()
    {
        QFETCH(qreal, share);
        // The stars stand in the middle of what is wider than they are.
        Screen screen("StarRating { width: 300; size: 40; rating: 3.5; onRated: stars => rating = stars }");
        QTest::mouseClick(&screen, Qt::LeftButton, {}, QPoint(int(50 + share * 200), 20));
        const qreal rating = screen.rootObject()->property("rating").toReal();
        QTEST(rating, "rating");
    }

    // A layout gives up for good on an item whose wish changes with the room that it gets.
    void aButtonWantsTheSameWidthInAnyRoom_data()
    {
        QTest::addColumn<QByteArray>("button");
        QTest::newRow("English") << QByteArray("text: 'Cancel the order'");
        QTest::newRow("Hindi") << QByteArray("text: 'रद्द करें'");
        QTest::newRow("Hindi, a word") << QByteArray("text: 'निपटाएं'");
        QTest::newRow("Hindi with an icon") << QByteArray("text: 'रद्द करें'; iconName: 'close'");
    }

    void aButtonWantsTheSameWidthInAnyRoom()
    {
        QFETCH(QByteArray, button);
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        Screen screen("Item { MyButton { objectName: 'it'; " + button + " } }");
        QQuickItem *it = screen.item(u"it"_s);
        const qreal wish = it->implicitWidth();
        for (const qreal room : {0.0, 1.0, 40.0, 300.0, wish}) {
            it->setWidth(room);
            QCOMPARE(it->implicitWidth(), wish);
        }
        it->resetWidth();
        for (const QString &words : {u"बिल सेव करें"_s, u"Staff"_s, u"पुनः प्रयास करें"_s, u"बाकी"_s}) {
            it->setProperty("text", words);
            for (const QQuickItem *part : it->findChildren<QQuickItem *>())
                QVERIFY2(part->property("lineCount").toInt() <= 1, qPrintable(words));
        }
    }

    // A refused change must not show.
    void aSwitchShowsWhatItStandsFor_data()
    {
        QTest::addColumn<QByteArray>("control");
        QTest::newRow("switch") << QByteArray("CustomToggleSwitch");
        QTest::newRow("checkbox") << QByteArray("CustomeCheckbox");
    }

    void aSwitchShowsWhatItStandsFor()
    {
        QFETCH(QByteArray, control);
        Screen screen("Item { property bool asked: false; " + control +
                      " { objectName: 'it'; onChanged: on => parent.asked = on } }");
        screen.click(screen.item(u"it"_s));
        QCOMPARE(screen.rootObject()->property("asked").toBool(), true);
        QCOMPARE(screen.item(u"it"_s)->property("value").toBool(), false);
    }

    void aStripIsOneStopForTab_data()
    {
        QTest::addColumn<bool>("multiple");
        QTest::addColumn<QString>("stops");
        QTest::addColumn<QString>("on");
        QTest::newRow("one") << false << "A Tea Milk Milk B Milk Tea Soap Soap A"
                             << "Soap";
        QTest::newRow("several") << true << "A Tea Milk Milk B Tea Soap Soap Soap A"
                                 << "Tea";
    }
    void aStripIsOneStopForTab()
    {
        QFETCH(bool, multiple);
        Screen screen(R"(
            Column {
                property string on: "Tea"
                TextInput { objectName: "first"; activeFocusOnTab: true; text: "A" }
                ChipStrip {
                    id: chips
                    objectName: "chips"
                    width: 300
                    Repeater {
                        model: ["Soap", "Tea", "Milk"]
                        StripChip {
                            required property string modelData
                            strip: chips
                            text: modelData
                            isOn: text === chips.parent.on
                            onClicked: chips.parent.on = text
                        }
                    }
                }
                TextInput { activeFocusOnTab: true; text: "B" }
            })");
        screen.item(u"chips"_s)->setProperty("multiple", multiple);
        screen.item(u"first"_s)->forceActiveFocus();
        QStringList stops{u"A"_s};
        for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_Right, Qt::Key_Right, Qt::Key_Tab, Qt::Key_Backtab,
                                  Qt::Key_Left, Qt::Key_Left, Qt::Key_Left, Qt::Key_Backtab}) {
            QTest::keyClick(&screen, key);
            stops += screen.activeFocusItem()->property("text").toString();
        }
        QTEST(stops.join(u' '), "stops");
        QTEST(screen.rootObject()->property("on").toString(), "on");
    }

    void theArrowGoesBackOrOffersToLeave_data()
    {
        QTest::addColumn<bool>("isOpen");
        QTest::addColumn<bool>("isLocked");
        QTest::addColumn<bool>("leaves");
        QTest::newRow("nothing open") << false << false << true;
        QTest::newRow("a page") << true << false << false;
        QTest::newRow("a locked page") << true << true << true;
    }

    void theArrowGoesBackOrOffersToLeave()
    {
        QFETCH(bool, isOpen);
        QFETCH(bool, isLocked);
        const QString page = u"ComponentGallery"_s;
        panelNavProvider->reset();
        if (isOpen) panelNavProvider->push(page);
        bool leaves = false;
        BackStep::onLeave([&] { leaves = true; });
        BackStep::lock(page, [=] { return isLocked; });

        BackStep::go(panelNavProvider->top());
        QTEST(leaves, "leaves");
        QCOMPARE(panelNavProvider->canPop(), isOpen && isLocked);
    }
};

QUORVAN_TEST(ChoicesTest)
#include "tst_choices.moc"

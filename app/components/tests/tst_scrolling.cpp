#include "testing/screen.h"
#include "testing/testing.h"
#include <QWheelEvent>

using namespace Qt::StringLiterals;

class ScrollingTest : public QObject {
    Q_OBJECT

    static void turnWheel(QQuickWindow &window, int notches)
    {
        QWheelEvent event({50, 50}, {50, 50}, {}, {0, 120 * notches}, Qt::NoButton, {}, Qt::NoScrollPhase,
                          false);
        QCoreApplication::sendEvent(&window, &event);
    }

private Q_SLOTS:
    void eachNotchGoesAsFar()
    {
        Screen screen(R"(
            ListView {
                width: 200
                height: 200
                model: 100
                delegate: Regular { height: 40; text: "Row" }
                T.ScrollBar.vertical: Scrollbar {}
            })");
        const auto position = [&] { return screen.rootObject()->property("contentY").toInt(); };
        turnWheel(screen, -1);
        QTRY_COMPARE(position(), 96);
        for (int quick = 0; quick < 3; ++quick)
            turnWheel(screen, -1);
        QTRY_COMPARE(position(), 4 * 96);
        turnWheel(screen, 10);
        QTRY_COMPARE(position(), 0);
        turnWheel(screen, -100);
        QTRY_COMPARE(position(), 100 * 40 - 200);
    }

    void noShortTextHearsOfEachStep()
    {
        Screen screen(R"(Column {
            Regular { objectName: "unset" }
            Regular { objectName: "empty"; text: "" }
            Regular { objectName: "short"; text: "Row" }
        })");
        for (const QString &name : {u"unset"_s, u"empty"_s, u"short"_s}) {
            const QQuickItem *text = screen.item(name);
            QCOMPARE(text->property("text"), name == u"short" ? u"Row"_s : QString());
            QVERIFY2(!text->flags().testFlag(QQuickItem::ItemObservesViewport), qPrintable(name));
        }
    }

    void aTextMayComeLater()
    {
        QTest::ignoreMessage(QtWarningMsg, QRegularExpression(u"undefined"_s)); // it is still a fault
        Screen screen(R"(Regular { property var product: ({}); text: product.name })");
        screen.rootObject()->setProperty("product", QVariantMap{{u"name"_s, u"Rice"_s}});
        QCOMPARE(screen.rootObject()->property("text"), u"Rice"_s);
    }

    void theKeyboardIsAlwaysInSight()
    {
        Screen screen(R"(
            Flickable {
                width: 300
                height: 200
                contentHeight: form.height
                T.ScrollBar.vertical: Scrollbar {}
                Column {
                    id: form
                    Repeater { model: 20; HeadingTextFormField {} }
                    Inputtextwithlabeltext { objectName: "notes" }
                }
            })");
        const auto seen = [&] {
            const QRectF place =
                screen.activeFocusItem()->mapRectToScene(screen.activeFocusItem()->boundingRect());
            return place.top() >= 0 && place.bottom() <= 200;
        };
        for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_Backtab}) {
            for (int field = 0; field < 15; ++field)
                QTest::keyClick(&screen, key);
            QTRY_VERIFY(seen());
        }

        screen.item(u"notes"_s)->forceActiveFocus();
        for (int line = 0; line < 15; ++line)
            QTest::keyClick(&screen, Qt::Key_Return);
        const auto cursor = [&] {
            return screen.activeFocusItem()->mapRectToScene(
                screen.activeFocusItem()->property("cursorRectangle").toRectF());
        };
        QTRY_VERIFY(cursor().top() >= 0 && cursor().bottom() <= 200);
    }

    void whatIsTypedIsReadWithTheLineBeneath()
    {
        Screen screen(R"(
            Flickable {
                width: 300
                height: 200
                contentHeight: sums.height
                T.ScrollBar.vertical: Scrollbar {}
                Column {
                    id: sums
                    Repeater { model: 4; Item { width: 1; height: 38 } }
                    HeadingTextFormField { objectName: "received"; height: 38 }
                    Regular { objectName: "change"; text: "Change"; height: 30 }
                    HeadingTextFormField { objectName: "last"; height: 38 }
                }
            })");
        QQuickItem *list = screen.rootObject();
        const auto bottom = [&](const QString &name) {
            const QQuickItem *item = screen.item(name);
            return item->mapToItem(list, {0, item->height()}).y();
        };
        screen.item(u"received"_s)->forceActiveFocus();
        list->setHeight(100); // a keyboard has come up on the screen
        QCoreApplication::processEvents();
        QCOMPARE(list->property("contentY").toInt(), 0); // nothing goes from under a finger
        QTest::keyClick(&screen, Qt::Key_5);
        QTRY_VERIFY(bottom(u"change"_s) <= 100);

        screen.item(u"last"_s)->forceActiveFocus();
        QTest::keyClick(&screen, Qt::Key_5);
        QTRY_COMPARE(bottom(u"last"_s), 100);
    }

    void aNewRowStaysInSightUntilTheUserGoesOn_data()
    {
        QTest::addColumn<std::function<void(Screen &)>>("goOn");
        const auto row = [](const char *name, const std::function<void(Screen &)> &goOn) {
            QTest::newRow(name) << goOn;
        };
        row("wheel", [](Screen &screen) { turnWheel(screen, 2); });
        row("keyboard",
            [](Screen &screen) { screen.item(u"first"_s)->forceActiveFocus(Qt::TabFocusReason); });
        row("drag", [](Screen &screen) {
            QTest::mousePress(&screen, Qt::LeftButton, {}, {50, 20});
            for (int y = 20; y <= 180; y += 40)
                QTest::mouseMove(&screen, {50, y});
            QTest::mouseRelease(&screen, Qt::LeftButton, {}, {50, 180});
        });
    }

    void aNewRowStaysInSightUntilTheUserGoesOn()
    {
        Screen screen(R"(
            Flickable {
                property Item newest
                function add() { entries.append({}) }
                function addInVain() { add(); entries.clear() }
                function goal() { return bar.goal() }
                width: 300
                height: 200
                contentHeight: column.height
                T.ScrollBar.vertical: Scrollbar { id: bar }
                Column {
                    id: column
                    T.TextField { objectName: "first"; width: 50; height: 300 }
                    ColumnLayout {
                        Repeater {
                            model: ListModel { id: entries }
                            onItemAdded: (index, row) => bar.follow(newest = row)
                            Item { implicitHeight: 40; implicitWidth: 50 }
                        }
                    }
                    Item { width: 1; height: 300 }
                }
            })");
        QQuickItem *list = screen.rootObject();
        const auto goal = [&] {
            QVariant goal;
            QMetaObject::invokeMethod(list, "goal", Q_RETURN_ARG(QVariant, goal));
            return goal.toDouble();
        };
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        QMetaObject::invokeMethod(list, "addInVain");
        QCoreApplication::processEvents();
        for (int count = 0; count < 8; ++count)
            QMetaObject::invokeMethod(list, "add");
        QQuickItem *row = list->property("newest").value<QQuickItem *>();
        const auto seen = [&] {
            const QRectF place = row->mapRectToItem(list, row->boundingRect());
            const bool hasPlace = row->y() > 0 && place.height() == row->implicitHeight();
            return hasPlace && place.top() >= 0 && place.bottom() <= 200;
        };
        QTRY_VERIFY(seen());
        row->setImplicitHeight(150);
        QTRY_VERIFY(seen() && list->property("contentY") == goal());

        QFETCH(const std::function<void(Screen &)>, goOn);
        goOn(screen);
        QTRY_VERIFY(!list->property("moving").toBool() && !seen());
        const double chosen = goal();
        const double height = list->property("contentHeight").toDouble();
        row->setImplicitHeight(160);
        QTRY_COMPARE(list->property("contentHeight").toDouble(), height + 10);
        QCoreApplication::processEvents();
        QCOMPARE(goal(), chosen);
    }
};

QUORVAN_TEST(ScrollingTest)
#include "tst_scrolling.moc"

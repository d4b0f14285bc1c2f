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
};

QUORVAN_TEST(ScrollingTest)
#include "tst_scrolling.moc"

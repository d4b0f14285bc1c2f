#include "components/tests/screen.h"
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
};

QUORVAN_TEST(ScrollingTest)
#include "tst_scrolling.moc"

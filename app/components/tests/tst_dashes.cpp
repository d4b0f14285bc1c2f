#include "components/lists/dashes.h"
#include "core/theme.h"
#include "testing/screen.h"
#include "testing/testing.h"
#include <QPainter>

class DashesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void evenGap_data()
    {
        QTest::addColumn<qreal>("side");
        QTest::addColumn<qreal>("gap");
        QTest::newRow("whole periods") << 100.0 << 5.0;
        QTest::newRow("the rest widens the gaps") << 58.0 << 6.6;
        QTest::newRow("one dash") << 19.0 << 14.0;
        QTest::newRow("too short") << 9.0 << qInf();
    }

    void evenGap()
    {
        QFETCH(qreal, side);
        QTEST(DashedBorder::evenGap(side, 5, 5), "gap");
    }

    void sides()
    {
        DashedBorder border;
        border.setSize({101, 41});
        border.setProperty("color", QColor(Qt::black));
        QImage image(101, 41, QImage::Format_ARGB32_Premultiplied);
        image.fill(Qt::transparent);
        QPainter painter(&image);
        border.paint(&painter);
        painter.end();

        const auto dashes = [&](QPoint at, QPoint step) {
            QList<int> lengths;
            bool inside = false;
            for (; image.rect().contains(at); at += step) {
                const bool dark = qAlpha(image.pixel(at)) > 127;
                if (dark && !inside) lengths.append(0);
                if (dark) ++lengths.last();
                inside = dark;
            }
            return lengths;
        };
        const QList<int> top = dashes({0, 0}, {1, 0});
        QCOMPARE(top.size(), 11);
        QCOMPARE(top.mid(1, 9), QList<int>(9, 5));
        QCOMPARE(dashes({0, 40}, {1, 0}).size(), 11);
        QCOMPARE(dashes({0, 0}, {0, 1}).size(), 5);
        QCOMPARE(dashes({100, 0}, {0, 1}).size(), 5);
    }

    void followTheTheme()
    {
        for (const QByteArray line : {"DotedDivider", "DashedBorder"}) {
            theme->choose(Theme::Light);
            Screen screen("Item { " + line + " { width: 200; height: 4 } }");
            const QImage light = screen.grabWindow();
            theme->choose(Theme::Dark);
            QVERIFY2(screen.grabWindow() != light, line.constData());
        }
    }
};

QUORVAN_TEST(DashesTest)
#include "tst_dashes.moc"

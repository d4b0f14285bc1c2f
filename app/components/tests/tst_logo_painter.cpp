/*
 * Paints the mark into an image at chosen moments of its animation and compares one pixel for each
 * with the colour expected there. No window or running animation is needed, as the moment is set
 * by hand.
 */
#include "components/waiting/logo_painter.h"
#include "testing/testing.h"
#include <QPainter>

class LogoPainterTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void shapesComeOneAfterTheOther_data()
    {
        QTest::addColumn<double>("t");
        QTest::addColumn<QPoint>("place"); // in the mark's own 300 x 302
        QTest::addColumn<QColor>("colour");
        const QPoint bar(180, 18), stem(20, 100), bowl(270, 220), leaf(220, 80);
        const QColor none(Qt::white), blue(0x0A66F5), navy(0x02246B), green(0x6EDC3B);
        QTest::newRow("begins empty") << 0.0 << stem << none;
        QTest::newRow("stem is there") << 0.30 << stem << navy;
        QTest::newRow("bar is there") << 0.30 << bar << blue;
        QTest::newRow("complete") << 0.86 << leaf << green;
        // Halfway between complete at 0.86 and empty at 1.0, navy is mixed evenly with the white
        // ground: red (2 + 255) / 2 gives 128, which is 0x80.
        QTest::newRow("half faded") << 0.93 << bowl << QColor(0x80, 0x91, 0xB5);
        QTest::newRow("ends empty") << 1.0 << bar << none;
    }

    void shapesComeOneAfterTheOther()
    {
        QFETCH(double, t);
        QFETCH(QPoint, place);
        QFETCH(QColor, colour);
        const int margin = int(310 * LogoPainter::margin());
        LogoPainter mark;
        mark.setSize({310.0 + 2 * margin, 310.0 + 2 * margin});
        mark.setT(t);
        QImage image(mark.size().toSize(), QImage::Format_RGB32);
        image.fill(Qt::white);
        QPainter painter(&image);
        mark.paint(&painter);
        // The mark of 300 x 302 lies centred in a square of 310, which leaves 5 pixels at the left
        // and 4 at the top, besides the margin.
        const QColor seen = image.pixelColor(place + QPoint(margin + 5, margin + 4));
        // Rounding in the blending may shift a channel by a little, so up to 3 steps are let pass.
        const auto differs = [](int one, int other) { return std::abs(one - other) > 3; };
        QVERIFY2(!differs(seen.red(), colour.red()) && !differs(seen.green(), colour.green()) &&
                     !differs(seen.blue(), colour.blue()),
                 qPrintable(seen.name()));
    }
};

QUORVAN_TEST(LogoPainterTest)
#include "tst_logo_painter.moc"

#define ZX_USE_UTF8 1
#include "scanner/codes.h"
#include "testing/screen.h"
#include "testing/testing.h"
#include <ZXing/BitMatrix.h>
#include <ZXing/MultiFormatWriter.h>

using ZXing::BarcodeFormat;

// A printed code as a photo shows it: on a label in the middle of the picture.
static QImage photo(BarcodeFormat format, const std::string &text, QSize size)
{
    const ZXing::BitMatrix code =
        ZXing::MultiFormatWriter(format).setMargin(10).encode(text, size.width(), size.height());
    QImage picture(900, 700, QImage::Format_RGB32);
    picture.fill(0xFF8A7F70);
    for (int y = 0; y < code.height(); ++y)
        for (int x = 0; x < code.width(); ++x)
            picture.setPixel(x + 450 - code.width() / 2, y + 350 - code.height() / 2,
                             code.get(x, y) ? 0xFF201D1A : 0xFFF0EEE8);
    return picture;
}

static QImage blurred(const QImage &picture)
{
    const QImage small = picture.scaled(picture.size() / 2, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    return small.scaled(picture.size(), Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}

static QImage rotated(const QImage &picture, int degrees)
{
    return picture.transformed(QTransform().rotate(degrees), Qt::SmoothTransformation);
}

class CodesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void reads_data()
    {
        QTest::addColumn<QImage>("picture");
        QTest::addColumn<QString>("text");

        const QImage qr = photo(BarcodeFormat::QRCode, "pellora://connect?qr=a1b2c3", {300, 300});
        const QImage ean = photo(BarcodeFormat::EAN13, "8901058851427", {400, 160});
        const QImage code128 = photo(BarcodeFormat::Code128, "SKU-000123", {500, 160});
        const QString link = "pellora://connect?qr=a1b2c3", goods = "8901058851427", stock = "SKU-000123";
        QTest::newRow("QR") << qr << link;
        QTest::newRow("QR, blurred") << blurred(qr) << link;
        QTest::newRow("QR, turned by 30°") << rotated(qr, 30) << link;
        QTest::newRow("EAN-13") << ean << goods;
        QTest::newRow("EAN-13, blurred") << blurred(ean) << goods;
        for (int degrees : {15, 30, 45, 60}) // of which a part can look like another code
            QTest::addRow("EAN-13, turned by %d°", degrees) << rotated(ean, degrees) << goods;
        QTest::newRow("EAN-13, on its side") << rotated(ean, 90) << goods;
        QTest::newRow("Code 128") << code128 << stock;
        QTest::newRow("Code 128, blurred") << blurred(code128) << stock;
        QTest::newRow("Code 128, upside down") << rotated(code128, 180) << stock;
        QTest::newRow("our own QR code") << codes::drawQrCode(link).scaled(200, 200) << link;
    }

    void reads()
    {
        QFETCH(QImage, picture);
        QTEST(codes::read(picture, codes::Kinds::OnProducts), "text");
    }

    void drawsWholeSquaresAtTheLevelAskedFor()
    {
        using enum codes::ErrorCorrection;
        // 33 bytes need 29 squares a side at L and M, 33 at Q and H; 43 bytes are too many for 29 at M.
        const auto squares = [](int bytes, codes::ErrorCorrection level) {
            return codes::drawQrCode(QString(bytes, u'a'), {.level = level, .margin = 0}).width();
        };
        QCOMPARE(QList({squares(43, L), squares(43, M), squares(33, M), squares(33, Q), squares(35, Q),
                        squares(35, H)}),
                 QList({29, 33, 29, 33, 33, 37}));

        const QString text(33, u'a');
        const QImage code = codes::drawQrCode(text, {.level = M, .margin = 4, .within = 200});
        QCOMPARE(code.size(), QSize(5 * 37, 5 * 37));
        QCOMPARE(codes::read(code, codes::Kinds::All), text);
    }

    void aCodeOnScreenHasEvenSquaresAndWhiteAroundIt()
    {
        Screen screen(R"(import Quorvan.Scanner
            Rectangle { color: "black"; QrCode { width: 140; height: 140; level: QrCode.H; text: "12345" } })");
        const QImage seen = screen.grabWindow().convertToFormat(QImage::Format_RGB32);
        // 21 squares and twice 4, of 4 pixels each; the 24 pixels that are left over are white, too.
        const QImage wanted =
            codes::drawQrCode("12345", {.level = codes::ErrorCorrection::H, .margin = 7}).scaled(140, 140);
        QCOMPARE(seen.copy(0, 0, 140, 140), wanted);
    }

    void findsNothingInAPlainPicture()
    {
        QImage picture(600, 400, QImage::Format_RGB32);
        picture.fill(Qt::white);
        QCOMPARE(codes::read(picture, codes::Kinds::All), QString());
        QCOMPARE(codes::read({}, codes::Kinds::All), QString());
    }
};

QUORVAN_TEST(CodesTest)
#include "tst_codes.moc"

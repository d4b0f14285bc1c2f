#include "components/files/image_crop.h"
#include "components/pictures/picture_provider.h"
#include "components/pictures/pictures.h"
#include "core/assets.h"
#include "core/fonts.h"
#include "core/storage/data_folder.h"
#include "server/exchange.h"
#include "server/urls.h"
#include "testing/screen.h"
#include "testing/testing.h"
#include <QBuffer>
#include <QImageReader>
#include <QPainter>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTemporaryFile>

using namespace Qt::StringLiterals;

static QByteArray redPicture(QSize size)
{
    QImage image(size, QImage::Format_RGB32);
    image.fill(Qt::red);
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    image.save(&file, "PNG");
    return file.data();
}

// Has one picture, whatever it is asked for.
class PictureServer : public QTcpServer {
public:
    PictureServer()
    {
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *client = nextPendingConnection();
            connect(client, &QTcpSocket::readyRead, client, [this, client] {
                if (!client->readAll().contains("\r\n\r\n")) return;
                ++requests;
                const QByteArray picture = redPicture({8, 8});
                client->write(
                    "HTTP/1.1 200 OK\r\nContent-Type: image/png\r\nConnection: close\r\nContent-Length: " +
                    QByteArray::number(picture.size()) + "\r\n\r\n" + picture);
                client->disconnectFromHost();
            });
        });
        listen(QHostAddress::LocalHost);
    }
    QByteArray address() const { return "http://127.0.0.1:" + QByteArray::number(serverPort()) + "/a.png"; }

    int requests = 0;
};

class PicturesTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void address_data()
    {
        QTest::addColumn<QString>("image");
        QTest::addColumn<QUrl>("address");
        const QString root = Urls::baseurl();
        QTest::newRow("none") << QString() << QUrl();
        QTest::newRow("blank") << u"  "_s << QUrl();
        QTest::newRow("null") << u"null"_s << QUrl();
        QTest::newRow("on the server")
            << u"uploads/a b.png"_s << QUrl(root).resolved(QUrl(u"uploads/a b.png"_s));
        QTest::newRow("on the server, with a slash")
            << u"/uploads/a.png"_s << QUrl(root).resolved(QUrl(u"uploads/a.png"_s));
        QTest::newRow("elsewhere") << u"https://example.org/a.png"_s << QUrl(u"https://example.org/a.png"_s);
        QTest::newRow("asset") << u"assets/svg/a.svg"_s << Assets::url(u"svg/a.svg"_s);
        QTest::newRow("on a server with backslashes")
            << uR"(uploads\a.png)"_s << QUrl(root + u"uploads/a.png"_s);
        QTest::newRow("a shared folder") << uR"(\\host\share\a.png)"_s << QUrl(root + u"host/share/a.png"_s);
        for (const char *local : {"file:///home/a.png", "FILE://host/a.png", "/file:///home/a.png",
                                  R"(C:\a.png)", "qrc:/a.png", "assets/../../a.png", R"(assets/..\a.png)"})
            QTest::newRow(local) << QString::fromLatin1(local) << QUrl();
    }

    void address()
    {
        QFETCH(QString, image);
        QFETCH(QUrl, address);
        QCOMPARE(Pictures::address(image), address);
    }

    void showsAPickedFile_data()
    {
        QTest::addColumn<QByteArray>("component");
        QTest::addColumn<QString>("name");
        QTest::newRow("Picture") << QByteArray("Picture") << u"a #1 100%.png"_s;
        QTest::newRow("Roundedimage") << QByteArray("Roundedimage") << u"a.webp"_s;
        QTest::newRow("Avatar") << QByteArray("Avatar") << u"a.jpg"_s;
    }

    void showsAPickedFile()
    {
        QFETCH(QByteArray, component);
        QFETCH(QString, name);
        const QString file = DataFolder::path() + u'/' + name;
        QVERIFY(QImage::fromData(redPicture({8, 8})).save(file));
        Screen screen(component + " { width: 40; height: 40; image: 'assets/app_icon.svg'; file: '" +
                      file.toUtf8() + "' }");
        const auto isRed = [](const QColor &colour) { return colour.red() > 240 && colour.green() < 15; };
        QTRY_VERIFY(isRed(screen.grabWindow().pixelColor(20, 20)));
    }

    void aPersonWithoutNameAndPictureIsNoEmptyCircle()
    {
        loadFonts();
        Screen screen("Avatar { size: 40; name: ' ' }");
        const QImage circle = screen.grabWindow();
        QVERIFY(circle.pixelColor(20, 16) != circle.pixelColor(4, 16));
    }

    void cutAndRounded()
    {
        QByteArray data = redPicture({200, 100});
        QBuffer file(&data);
        file.open(QIODevice::ReadOnly);
        const QImage round = PictureWish{{}, 0.5, true, Qt::transparent}.make(&file, {40, 40});
        QCOMPARE(round.size(), QSize(40, 40));
        QCOMPARE(round.pixelColor(20, 20), QColor(Qt::red));
        QCOMPARE(round.pixelColor(0, 20).red(), 255);
        QCOMPARE(round.pixelColor(0, 0).alpha(), 0);

        file.seek(0);
        const QImage whole = PictureWish{{}, 0, false, Qt::blue}.make(&file, {40, 40});
        QCOMPARE(whole.pixelColor(20, 20), QColor(Qt::blue));
        QCOMPARE(whole.pixelColor(20, 5).alpha(), 0);
    }

    // Comes from the network once, and from the disk after that.
    // Qt refuses to read a photo of more than 33 million pixels whole; here the limit is lower.
    void aHugePhotoIsCutAtTheRightPlace_data()
    {
        QTest::addColumn<QByteArray>("exif");
        QTest::addColumn<QColor>("expected"); // of what is seen at the lower right
        QTest::newRow("as it lies") << QByteArray() << QColor(Qt::red);
        QTest::newRow("turned") << QByteArray::fromHex("ffe10022457869660000" // by a quarter to the right
                                                       "4d4d002a0000000800010112000300000001000600000000"
                                                       "0000")
                                << QColor(Qt::blue);
    }

    void aHugePhotoIsCutAtTheRightPlace()
    {
        QFETCH(QByteArray, exif);
        QFETCH(QColor, expected);
        QImage photo(4800, 2400, QImage::Format_RGB32);
        photo.fill(Qt::white);
        QPainter painter(&photo);
        painter.fillRect(QRect(3600, 1800, 1200, 600), Qt::red); // the lower right quarter of each side
        painter.fillRect(QRect(3600, 0, 1200, 600), Qt::blue);   // the upper right
        painter.end();
        QBuffer jpeg;
        QVERIFY(jpeg.open(QIODevice::WriteOnly) && photo.save(&jpeg, "JPG", 90));
        QTemporaryFile file(QDir::tempPath() + u"/XXXXXX.jpg"_s);
        QVERIFY(file.open());
        file.write(jpeg.data().first(2) + exif + jpeg.data().sliced(2));
        file.close();
        const auto usual = qScopeGuard(
            [usual = QImageReader::allocationLimit()] { QImageReader::setAllocationLimit(usual); });
        QImageReader::setAllocationLimit(40);

        const QUrl address = QUrl::fromLocalFile(file.fileName());
        const QImage cut(ImageCrop::save(address, QRectF(0.75, 0.75, 0.25, 0.25), 90));
        QCOMPARE(cut.size(), exif.isEmpty() ? QSize(1024, 512) : QSize(512, 1024));
        for (const QPoint corner : {QPoint(9, 9), QPoint(cut.width() - 9, cut.height() - 9)}) {
            const QColor seen = cut.pixelColor(corner);
            QVERIFY2(std::abs(seen.red() - expected.red()) + std::abs(seen.blue() - expected.blue()) < 20,
                     qPrintable(seen.name()));
        }
    }

    void whatIsTooLargeToBeReadIsCalledSo()
    {
        QTemporaryFile file;
        QVERIFY(file.open());
        QImage picture(2000, 1500, QImage::Format_RGB32);
        picture.fill(Qt::red);
        QVERIFY(picture.save(&file, "PNG") && file.flush());
        const QUrl address = QUrl::fromLocalFile(file.fileName());
        const auto usual = qScopeGuard(
            [usual = QImageReader::allocationLimit()] { QImageReader::setAllocationLimit(usual); });
        QCOMPARE(ImageCrop::failure(address), u"Could not crop image"_s);
        QImageReader::setAllocationLimit(10);
        QCOMPARE(ImageCrop::failure(address), u"This picture is too large. Please choose a smaller one."_s);
    }

    void staysOnDisk()
    {
        const PictureServer server;
        for (const char *size : {"40", "50"}) {
            Screen screen("Picture { width: " + QByteArray(size) + "; height: width; image: '" +
                          server.address() + "' }");
            QTRY_COMPARE(screen.rootObject()->property("status").toInt(), 1);
        }
        QCOMPARE(server.requests, 1);

        Pictures::forget();
        Screen screen("Picture { width: 60; height: width; image: '" + server.address() + "' }");
        QTRY_COMPARE(screen.rootObject()->property("status").toInt(), 1);
        QCOMPARE(server.requests, 2);
    }

    void isGivenUpWhenItHasNoEnd()
    {
        const PictureServer server;
        const auto usual = qScopeGuard([usual = std::exchange(replyLimit, 10)] { replyLimit = usual; });
        Screen screen("Picture { width: 40; height: width; image: '" + server.address() + "' }");
        QTRY_COMPARE(screen.rootObject()->property("status").toInt(), 3);
        QCOMPARE(server.requests, 1);
    }

    // As while somebody drags the window's border.
    void staysInSightWhileItIsResized()
    {
        Screen screen("Picture { width: 40; height: 40; image: 'assets/app_icon.svg' }");
        QQuickItem *picture = screen.rootObject();
        const auto ready = [&] { return picture->property("status").toInt() == 1; };
        QTRY_VERIFY(ready());
        for (const int width : {50, 60, 70}) {
            picture->setWidth(width);
            QVERIFY(ready());
        }
        QTRY_COMPARE(picture->property("sourceSize").toSize(), QSize(70, 40));
        QTRY_VERIFY(ready());
    }

    void aBrokenPictureKeepsItsPlace()
    {
        Screen screen("Picture { width: 40; height: 40; image: 'assets/missing.png' }");
        QTRY_COMPARE(screen.rootObject()->property("status").toInt(), 3);
        QCOMPARE(screen.rootObject()->size(), QSizeF(40, 40));
        QVERIFY(screen.rootObject()->childItems().value(0)->isVisible());
    }
};

QUORVAN_TEST(PicturesTest)
#include "tst_pictures.moc"

#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "scanner/codes.h"
#include "testing/chosen_file.h"
#include "testing/fake_multimedia.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

static QImage showing(const QString &text)
{
    return codes::drawQrCode(text).scaled(300, 300);
}

class ScannerScreensTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void init()
    {
        auto multimedia = std::make_unique<FakeMultimedia>();
        auto dialogs = std::make_unique<ChosenFile>();
        m_multimedia = multimedia.get();
        m_dialogs = dialogs.get();
        platformServices().multimedia = std::move(multimedia);
        platformServices().fileDialogs = std::move(dialogs);
    }
    void cleanup() { rootNavigator->reset(); }

    void answersWithTheFirstCodeOnly()
    {
        TestWindow window;
        const Answer below = rootNavigator->push(u"ComponentGallery"_s);
        const Answer code = rootNavigator->push(u"QRScannerScreen"_s);
        QTRY_VERIFY(m_multimedia->opened);
        Q_EMIT m_multimedia->opened->filmed(QImage(300, 300, QImage::Format_RGB32));
        QTRY_VERIFY_WITH_TIMEOUT((show("first"), code.isGiven()), 20000);
        QCOMPARE(code.await_resume(), "first");
        QTRY_VERIFY(!m_multimedia->opened); // the camera is off
        QVERIFY(!below.isGiven());
    }

    void readsAPictureFile()
    {
        TestWindow window;
        const QTemporaryDir folder;
        m_dialogs->file = folder.filePath("code.png");
        const Answer code = rootNavigator->push(u"QRScannerScreen"_s);

        QVERIFY(QImage(300, 300, QImage::Format_RGB32).save(m_dialogs->file));
        QVERIFY(window.click("Upload from Gallery"));
        QTRY_VERIFY(window.find("No QR code found in image"));

        QVERIFY(showing("pellora://connect?qr=a1b2c3").save(m_dialogs->file));
        QVERIFY(window.click("Upload from Gallery"));
        QTRY_VERIFY(code.isGiven());
        QCOMPARE(code.await_resume(), "pellora://connect?qr=a1b2c3");
    }

    void takesATypedCodeWithoutACamera()
    {
        m_multimedia->hasCamera = false;
        TestWindow window;
        const Answer code = rootNavigator->push(u"QRScannerScreen"_s);
        QTRY_VERIFY(window.find("No camera found"));
        window.press(Qt::Key_Tab);
        QCOMPARE(window.activeFocusItem()->property("text"), "Upload from Gallery");
        window.press(Qt::Key_Backtab);
        QVERIFY(window.click("Upload from Gallery")); // and choose none
        window.type("SKU-000123");
        window.press(Qt::Key_Return);
        QTRY_VERIFY(code.isGiven());
        QCOMPARE(code.await_resume(), "SKU-000123");
    }

    void anUnpluggedCameraLeavesTheOtherWays()
    {
        TestWindow window;
        rootNavigator->replaceAll(u"NodataPage"_s);
        const Answer code = rootNavigator->push(u"QRScannerScreen"_s);
        QTRY_VERIFY(m_multimedia->opened);
        Q_EMIT m_multimedia->opened->failed();
        QTRY_VERIFY(window.find("No camera found"));
        window.press(Qt::Key_Escape);
        QTRY_VERIFY(code.isGiven());
        QVERIFY(!code.await_resume().isValid());
    }

private:
    void show(const QString &text)
    {
        if (m_multimedia->opened) Q_EMIT m_multimedia->opened->filmed(showing(text));
    }

    FakeMultimedia *m_multimedia = nullptr;
    ChosenFile *m_dialogs = nullptr;
};

QUORVAN_TEST(ScannerScreensTest)
#include "tst_scanner_screens.moc"

#include "media/tests/picture_folder.h"
#include "platform/platform_services.h"
#include "shell/tests/looks.h"
#include "testing/fake_multimedia.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class FilmingCameras : public FakeMultimedia {
public:
    QStringList availableCameras() override { return {u"front"_s, u"back"_s}; }
    std::unique_ptr<Camera> openAtFullSize(const QString &) override { return openCamera(); }
    std::unique_ptr<Camera> openCamera() override
    {
        auto camera = std::make_unique<FakeCamera>();
        QImage picture(640, 480, QImage::Format_RGB32);
        picture.fill(QColor(u"slategray"_s));
        QMetaObject::invokeMethod(
            camera.get(), [camera = camera.get(), picture] { Q_EMIT camera->filmed(picture); },
            Qt::QueuedConnection);
        return camera;
    }
};

// Pictures, and what cameras see.
class LooksOfPicturesTest : public QObject {
    Q_OBJECT
    Looks m_looks;
    const PictureFolder m_folder{40};

private Q_SLOTS:
    void initTestCase() { platformServices().multimedia = std::make_unique<FilmingCameras>(); }
    void pages_data()
    {
        const QString two =
            uR"({"imageFiles": ["%1", "%2"]})"_s.arg(m_folder.picture(0), m_folder.picture(1));
        const QStringList photo{"click myaccount", "click editprofile"};
        Looks::tell({
            {"PictureView", photo + QStringList{"click viewphoto"}, "viewerimage"},
            {"PictureView-gathered", {"sheet PictureView " + two}, "addcaption"},
            {"PictureView-drawn", {"sheet PictureView " + two, "click draw"}, "colourred"},
            {"PictureView-label", {"sheet PictureView " + two, "click addlabel"}, "labelhint"},
            {"Gallery", {"open Gallery"}, "albums"},
            {"Gallery-albums", {"open Gallery", "click albums"}, "albums"},
            {"CameraScreen", {"open CameraScreen"}, "tapforphoto"},
            {"TakePhoto", photo + QStringList{"click changephoto", "click camera"}, "takephoto"},
            {"ImageCropper", photo + QStringList{"click changephoto", "click camera", "click takephoto"},
             "crop"},
            {"QRScannerScreen",
             {"click myaccount", "click linkedDevices", "click linkanotherdevice"},
             "scantoconnect"},
            {"BARScannerScreen", {"open BARScannerScreen"}, "scanonebyone"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfPicturesTest)
#include "tst_looks_of_pictures.moc"

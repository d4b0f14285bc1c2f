#include "media/tests/camera_window.h"
#include "media/viewer/video_picture.h"
#include "platform/platform_services.h"
#include "platform/qt/loaded_multimedia.h"
#include "testing/testing.h"
#include <QFile>
#include <QLibraryInfo>
#include <QSignalSpy>
#include <gst/gst.h>

using namespace Qt::StringLiterals;

// A camera without hardware, which films red in two sizes. Like many it offers H.264 as well, which Qt can't
// show. Its provider hides those of real cameras.
namespace testSource {

static std::atomic_bool isStalled = false;

static GstPadProbeReturn deliver(GstPad *, GstPadProbeInfo *, gpointer)
{
    return isStalled ? GST_PAD_PROBE_DROP : GST_PAD_PROBE_OK;
}

static GstElement *makeElement(GstDevice *, const gchar *name)
{
    GstElement *source = gst_element_factory_make("videotestsrc", name);
    g_object_set(source, "is-live", TRUE, nullptr);
    gst_util_set_object_arg(G_OBJECT(source), "pattern", "red");
    gst_pad_add_probe(GST_PAD(source->srcpads->data), GST_PAD_PROBE_TYPE_BUFFER, deliver, nullptr, nullptr);
    return source;
}

static gboolean start(GstDeviceProvider *provider)
{
    static const GType device = g_type_register_static_simple(
        GST_TYPE_DEVICE, "TestCamera", sizeof(GstDeviceClass),
        [](gpointer type, gpointer) { GST_DEVICE_CLASS(type)->create_element = makeElement; },
        sizeof(GstDevice), nullptr, {});
    GstCaps *caps = gst_caps_from_string("video/x-raw,format=YUY2,width=352,height=288,framerate=15/1;"
                                         "video/x-raw,format=YUY2,width=1024,height=576,framerate=5/1;"
                                         "video/x-h264,width=1920,height=1080,framerate=30/1;"
                                         "video/x-h264,width=640,height=480,framerate=30/1");
    GstStructure *properties = gst_structure_from_string("camera,device.path=test", nullptr);
    gst_device_provider_device_add(
        provider, GST_DEVICE(g_object_new(device, "display-name", "Test", "device-class", "Video/Source",
                                          "caps", caps, "properties", properties, nullptr)));
    gst_caps_unref(caps);
    gst_structure_free(properties);
    return TRUE;
}

static bool plugIn()
{
    gst_init(nullptr, nullptr);
    const GType provider = g_type_register_static_simple(
        GST_TYPE_DEVICE_PROVIDER, "TestCameraProvider", sizeof(GstDeviceProviderClass),
        [](gpointer type, gpointer) {
            GstDeviceProviderClass *methods = GST_DEVICE_PROVIDER_CLASS(type);
            methods->start = start;
            methods->stop = [](GstDeviceProvider *) {};
            gst_device_provider_class_set_static_metadata(methods, "Test", "Video/Source", "Test", "Quorvan");
        },
        sizeof(GstDeviceProvider), nullptr, {});
    if (GstPluginFeature *real = gst_registry_lookup_feature(gst_registry_get(), "v4l2deviceprovider")) {
        gst_plugin_feature_set_rank(real, GST_RANK_NONE);
        gst_object_unref(real);
    }
    return gst_device_provider_register(nullptr, "testcameraprovider", GST_RANK_PRIMARY, provider);
}

} // namespace testSource

class CameraServiceTest : public QObject {
    Q_OBJECT

    static std::unique_ptr<Camera> openAtFullSize()
    {
        Multimedia &service = *platformServices().multimedia;
        return service.openAtFullSize(service.availableCameras().first());
    }

    static bool filmsSomeMore(Camera *camera, int pictures)
    {
        const QSignalSpy filmed(camera, &Camera::filmed);
        return QTest::qWaitFor([&] { return filmed.size() >= pictures; }, Patience);
    }

private Q_SLOTS:
    void initTestCase()
    {
        const QString player =
            QLibraryInfo::path(QLibraryInfo::PluginsPath) + u"/multimedia/libgstreamermediaplugin.so"_s;
        if (!QFile::exists(player)) QSKIP("Qt has only FFmpeg here, which takes no camera but real ones");
        QVERIFY(testSource::plugIn());
        platformServices().multimedia = std::make_unique<LoadedMultimedia>();
        QCOMPARE(platformServices().multimedia->availableCameras().size(), 1);
    }

    void cleanup()
    {
        testSource::isStalled = false;
        appContainer.clear();
    }

    void theDefaultCameraStaysSmall()
    {
        const std::unique_ptr<Camera> camera = platformServices().multimedia->openCamera();
        QVERIFY(filmsSomeMore(camera.get(), 1));
        QCOMPARE(camera->photo().size(), QSize(352, 288));
    }

    void thePhotoSheetFilmsOnAfterTheWindowWasBusy()
    {
        ViewerWindow window;
        const Answer photo = dialogs::childbottomsheet(u"TakePhoto"_s);
        EVENTUALLY(window.shown("PhotoCamera"));
        const auto *preview = qobject_cast<PhotoCamera *>(window.shown("PhotoCamera"));
        EVENTUALLY(preview->filming());
        QThread::msleep(700); // Qt waits 300 ms for the window to take a picture
        QVERIFY(filmsSomeMore(preview->camera(), 3));
        QVERIFY(window.click(u"Take photo"_s));
        QVERIFY(isAlike(QImage(photo.await_resume().toString()).pixelColor(100, 100), Qt::red));
    }

    void takesAPhotoAtFullSize()
    {
        CameraWindow window;
        EVENTUALLY(window.camera()->shutter()->isReady());
        window.press(Qt::Key_Space);
        EVENTUALLY(window.isBackAtViewer() && window.added().size() == 1);
        const QImage photo(window.added()[0].file);
        QCOMPARE(photo.size(), QSize(1024, 576));
        QVERIFY(isAlike(photo.pixelColor(700, 400), Qt::red));
    }

    void recordsAgainAfterAFailureAndGoesMeanwhile()
    {
        std::unique_ptr<Camera> camera = openAtFullSize();
        QVERIFY(filmsSomeMore(camera.get(), 1));
        const QSignalSpy ended(camera.get(), &Camera::recordingEnded);
        camera->startRecording(DataFolder::path() + u"/no folder/video.webm"_s);
        EVENTUALLY(ended.size() == 1);
        QVERIFY(!ended[0][0].toString().isEmpty());
        QVERIFY(filmsSomeMore(camera.get(), 2));

        const QSignalSpy started(camera.get(), &Camera::recordingStarted);
        camera->startRecording(DataFolder::path() + u"/video.webm"_s);
        EVENTUALLY(started.size() == 1);
        QVERIFY(filmsSomeMore(camera.get(), 2));
        QCOMPARE(ended.size(), 1);
        camera.reset();
    }

    void aFullDiskEndsTheRecording()
    {
        const std::unique_ptr<Camera> camera = openAtFullSize();
        QVERIFY(filmsSomeMore(camera.get(), 1));
        const QString file = DataFolder::path() + u"/full.webm"_s;
        QVERIFY(QFile::link(u"/dev/full"_s, file));
        const QSignalSpy ended(camera.get(), &Camera::recordingEnded);
        camera->startRecording(file);
        QVERIFY(filmsSomeMore(camera.get(), 3));
        camera->stopRecording();
        EVENTUALLY(ended.size() == 1);
        QVERIFY2(!QStringList({QString(), u"no picture"_s}).contains(ended[0][0].toString()),
                 "the system's words");
    }

    void aRecordingWithoutPicturesFails()
    {
        const std::unique_ptr<Camera> camera = openAtFullSize();
        QVERIFY(filmsSomeMore(camera.get(), 1));
        const QSignalSpy ended(camera.get(), &Camera::recordingEnded);
        connect(camera.get(), &Camera::recordingStarted, camera.get(), &Camera::stopRecording);
        camera->startRecording(DataFolder::path() + u"/short.webm"_s);
        EVENTUALLY(ended.size() == 1);
        QCOMPARE(ended[0][0], u"no picture"_s);
    }

    void aCameraThatStallsLeavesWhatItHasRecorded()
    {
        CameraWindow window;
        EVENTUALLY(window.camera()->shutter()->isReady());
        QTest::keyPress(&window, Qt::Key_Space);
        EVENTUALLY(window.camera()->shutter()->isRecording());
        QVERIFY(filmsSomeMore(window.camera()->preview()->camera(), 6));
        testSource::isStalled = true;
        EVENTUALLY(window.isBackAtViewer() && window.added().size() == 1);
        QTest::keyRelease(&window, Qt::Key_Space);
    }

    void recordsAVideoThatTheViewerPlays()
    {
        CameraWindow window;
        EVENTUALLY(window.camera()->shutter()->isReady());
        QTest::keyPress(&window, Qt::Key_Space);
        EVENTUALLY(window.camera()->shutter()->isRecording());
        QVERIFY(filmsSomeMore(window.camera()->preview()->camera(), 6));
        QTest::keyRelease(&window, Qt::Key_Space);
        EVENTUALLY(window.isBackAtViewer() && window.added().size() == 1);

        window.viewer()->goToPage(1);
        EVENTUALLY(window.shown("VideoPicture"));
        const auto *video = qobject_cast<VideoPicture *>(window.shown("VideoPicture"));
        EVENTUALLY(video->initialized());
        QVERIFY(isAlike(video->picture().pixelColor(100, 100), Qt::red));
        EVENTUALLY(video->duration() >= 500);
    }
};

QUORVAN_TEST(CameraServiceTest)
#include "tst_camera_service.moc"

/*
 * Checks how chosen photos and videos enter a business profile: which files are taken, what is
 * said about the others, how large pictures are reduced, and how places are counted. The tests put
 * file names into m_user, which answers the file dialog and counts how often it is asked; pick()
 * then starts the picker and waits until it is idle, so the result can be read at once. Most tests
 * use the state object directly, and the last one works through a window. Snack bars and the
 * dialog count carry over between tests, so init() clears both.
 */
#include "navigation/root_navigator.h"
#include "onboarding/profile/photos/business_photo_video_state.h"
#include "onboarding/tests/chosen_pictures.h"
#include "onboarding/tests/state_around.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QImageReader>
#include <QSemaphore>
#include <QThreadPool>

using namespace Qt::StringLiterals;

static const QString skipped = u"One of the images exceeds 2MB and was skipped"_s;

class PhotosTest : public QObject {
    Q_OBJECT

    ChosenPictures m_user;

    void pick(BusinessPhotoVideoState &photos, const QStringList &files)
    {
        // The files must be in place before pickImages() asks for them. The wait keeps the event
        // loop running, and a timeout leaves only this helper, not the test that called it.
        m_user.files = files;
        photos.pickImages();
        QTRY_VERIFY(!photos.picker()->busy());
    }

private Q_SLOTS:
    void init()
    {
        // Qt forgets this setting after each test function, so it is made here and not once for
        // the class.
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        takeSnackBars();
        m_user.dialogs = 0;
    }

    void theLimits_data()
    {
        // Files already uploaded, sizes of the chosen ones in bytes, indexes of those that should
        // be taken, and the snack bars in order.
        QTest::addColumn<int>("listed");
        QTest::addColumn<QList<int>>("sizes");
        QTest::addColumn<QList<int>>("taken");
        QTest::addColumn<QStringList>("said");
        const QString reached = "Reached max 10 files limit";
        QTest::newRow("cancelled") << 0 << QList<int>{} << QList<int>{} << QStringList{};
        // The limit is inclusive: 2,097,152 bytes pass and one more does not. Two files are too
        // large here, yet the message comes once.
        QTest::newRow("around 2 MiB")
            << 0 << QList{2'097'151, 2'097'153, 2'097'152, 3'000'000} << QList{0, 2} << QStringList{skipped};
        // Eight uploaded files leave two places, so the first two of five are taken and the other
        // three share one message.
        QTest::newRow("five to eight") << 8 << QList{1, 1, 1, 1, 1} << QList{0, 1} << QStringList{reached};
        // The skipped file is not counted, so the next two become the ninth and tenth. Filling the
        // list exactly brings no message about the limit.
        QTest::newRow("a skipped one takes no place")
            << 8 << QList{2'097'153, 1, 1} << QList{1, 2} << QStringList{skipped};
        // A full list is refused before any dialog opens, hence the count of 0 at the end of the
        // test.
        QTest::newRow("ten") << 10 << QList{1} << QList<int>{} << QStringList{"Maximum 10 files are allowed"};
    }

    void theLimits()
    {
        QFETCH(int, listed);
        QFETCH(QList<int>, sizes);
        QFETCH(QList<int>, taken);
        QFETCH(QStringList, said);
        BusinessPhotoVideoState photos;
        photos.uploadedPaths = QStringList(listed, "uploads/shop.jpg");
        QStringList files, expected;
        for (const int size : sizes)
            files += m_user.ofSize(size);
        for (const int index : taken)
            expected += files[index];

        pick(photos, files);
        QCOMPARE(photos.pickedFiles, expected);
        QCOMPARE(takeSnackBars(), said);
        QCOMPARE(m_user.dialogs, listed < 10 ? 1 : 0);
    }

    void aPictureIsMeasuredWhenItIsReduced()
    {
        // Bitmaps are not compressed: 2400 by 400 at three bytes a pixel is 2,880,000 bytes, over
        // the limit. Being taken all the same shows that the size is judged after the reduction.
        const QString wide = m_user.picture(Qt::red, {2400, 400}, "bmp"),
                      tall = m_user.picture(Qt::red, {400, 2400}, "bmp");
        QVERIFY(QFileInfo(wide).size() > LimitedPicker::largestFile);
        const QString small = m_user.picture(Qt::red, {2, 2});
        BusinessPhotoVideoState photos;
        pick(photos, {wide, tall, small});
        QCOMPARE(photos.pickedFiles.size(), 3);
        // Only the width is bounded, at 1800: 400 * 1800 / 2400 gives a height of 300. The tall
        // picture is 400 wide and keeps its 2400 rows.
        QCOMPARE(QImageReader(photos.pickedFiles[0]).size(), QSize(1800, 300));
        QCOMPARE(QImageReader(photos.pickedFiles[1]).size(), QSize(400, 2400));
        QCOMPARE(photos.pickedFiles[2], small); // it would only grow
    }

    // Qt refuses to read a photo of 48 million pixels whole; here the limit is lower.
    void aHugePhotoIsReducedWhileItIsRead()
    {
        const QString lying = m_user.picture(Qt::red, {3600, 2000}, "jpg"),
                      turned = m_user.picture(Qt::red, {2000, 3600}, "jpg");
        QFile file(turned);
        QVERIFY(file.open(QIODevice::ReadWrite));
        const QByteArray
            jpeg = file.readAll(),
            quarterTurn = QByteArray::fromHex(
                "ffe10022 457869660000 4d4d002a00000008 0001 011200030000000100060000 00000000"); // Exif
        // The segment goes behind the two bytes that open a JPEG, and sliced(2) keeps these from
        // being written twice. Without the flush the picker could read an incomplete file, as this
        // one is still open.
        QVERIFY(file.seek(2) && file.write(quarterTurn + jpeg.sliced(2)) && file.flush());
        // The limit holds for the whole process. The guard puts it back even when a failed
        // comparison leaves the test early.
        const auto usual = qScopeGuard(
            [usual = QImageReader::allocationLimit()] { QImageReader::setAllocationLimit(usual); });
        // In megabytes: 3600 by 2000 at four bytes a pixel needs about 27 and is refused, while
        // 1800 by 1000 needs about 7.
        QImageReader::setAllocationLimit(20);

        BusinessPhotoVideoState photos;
        pick(photos, {lying, turned});
        // The turned photo is stored as 2000 by 3600, so its width must be taken after the turn.
        // Bounding the stored width would give 3240 by 1800 instead.
        for (const int index : {0, 1})
            QCOMPARE(QImageReader(photos.pickedFiles.value(index)).size(), QSize(1800, 1000));
    }

    void whatComesAfterThePageIsDropped()
    {
        m_user.files = {m_user.ofSize(2'097'153), m_user.picture(Qt::red)};
        QThreadPool &pool = *QThreadPool::globalInstance();
        const auto usual =
            qScopeGuard([&pool, most = pool.maxThreadCount()] { pool.setMaxThreadCount(most); });
        // With a single thread, held by the waiting job, the picker's work stays in the queue
        // until the page is gone.
        pool.setMaxThreadCount(1);
        QSemaphore isDropped; // no photo is measured before
        pool.start([&isDropped] { isDropped.acquire(); });
        {
            BusinessPhotoVideoState photos;
            photos.pickImages();
            // The first pick is still busy, so this call must not open a second dialog.
            photos.pickImages();
        }
        isDropped.release();
        QCOMPARE(m_user.dialogs, 1);
        BusinessPhotoVideoState later;
        pool.waitForDone();
        // Another pick runs the event loop, which gives a late result of the dropped page its
        // chance to arrive. The oversized file would then show up as a snack bar.
        pick(later, {m_user.ofSize(1)});
        QCOMPARE(takeSnackBars(), QStringList());
    }

    void aRemovedPhotoFreesItsPlace()
    {
        TestWindow window({400, 720});
        rootNavigator->replaceAll("BusinessPhotoVideo");
        QTRY_VERIFY(window.find("Tap to Upload Photo"));
        QVERIFY(!window.find("Uploaded Images & Video"));
        auto *photos = stateAround<BusinessPhotoVideoState>(window.find("Instructions:-"));
        // The video comes first and is the only one with a play_arrow, so that icon tells whether
        // the first tile is still there. The same picture nine times fills nine places.
        m_user.files = QStringList{m_user.ofSize(1, "MP4")} + QStringList(9, m_user.picture(Qt::blue));
        window.click("Tap to Upload Photo");
        QTRY_VERIFY(!photos->picker()->busy() && window.find("Uploaded Images & Video") &&
                    window.find("play_arrow"));
        QCOMPARE(photos->pickedFiles.size(), 10);

        window.press(Qt::Key_Tab);
        window.press(Qt::Key_Return);
        QTRY_VERIFY(!window.find("play_arrow"));
        m_user.files = {m_user.picture(Qt::red)};
        window.lookFirst();
        window.press(Qt::Key_Return); // the keyboard is back on the box
        // Nine files are left after the removal, so the new one lands at index 9. Until then
        // value() yields an empty string and the check is tried again.
        QTRY_COMPARE(photos->pickedFiles.value(9), m_user.files.first());
    }
};

QUORVAN_TEST(PhotosTest)
#include "tst_photos.moc"

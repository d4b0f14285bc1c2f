/*
 * Hands a drawing to seven uses of a picture from disk, from showing it to looking for a code in
 * it, then asks the drawing whether its other file was opened. The uses are functions in a data
 * table, so one test body runs them in turn, with a new drawing for each row. Two of them get the
 * file through the file dialog, which choose() replaces with a ready answer.
 */
#include "components/files/image_crop.h"
#include "components/pictures/picture_provider.h"
#include "media/export/flatten.h"
#include "media/library/thumbnails.h"
#include "media/media_files.h"
#include "onboarding/profile/photos/business_photo_video_state.h"
#include "platform/platform_services.h"
#include "scanner/code_scanner.h"
#include "testing/chosen_file.h"
#include "testing/prying_drawing.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

using Use = std::function<void(const QString &file)>;
// Lets a column of test data hold a function.
Q_DECLARE_METATYPE(Use)

static void choose(const QString &file)
{
    auto dialogs = std::make_unique<ChosenFile>();
    dialogs->file = file;
    // The platform services own the dialogs from here on, and the answer stays until other dialogs
    // are set.
    platformServices().fileDialogs = std::move(dialogs);
}

// In each place that takes a picture from the user's disk.
class PryingPhotosTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void openNothingElse_data()
    {
        QTest::addColumn<Use>("use");
        const auto row = [](const char *name, const Use &use) { QTest::newRow(name) << use; };
        row("shown", [](const QString &file) {
            QFile photo(file);
            QVERIFY(photo.open(QIODevice::ReadOnly));
            QVERIFY(PictureWish{QUrl::fromLocalFile(file)}.make(&photo, {8, 8}).isNull());
        });
        row("in the media library", [](const QString &file) {
            QVERIFY(thumbnails::make(MediaItem::image(file), 100).result().isEmpty());
        });
        row("cut", [](const QString &file) {
            QVERIFY(ImageCrop::save(QUrl::fromLocalFile(file), {0, 0, 1, 1}, 90).isEmpty());
            QCOMPARE(ImageCrop::failure(QUrl::fromLocalFile(file)), u"Could not crop image"_s);
        });
        row("drawn on", [](const QString &file) {
            const Edits edits{.texts = {{.text = u"Sold"_s}}, .canvasSize = {100, 100}};
            QVERIFY(flattenEntry(file, edits).result().isEmpty());
        });
        row("sent", [](const QString &file) {
            const QTemporaryDir sent;
            QVERIFY(
                !await(MediaFiles::sendMediaToUsers(sent.path(), file, MediaFiles::Kind::image)).isEmpty());
        });
        row("of the business", [](const QString &file) {
            choose(file);
            BusinessPhotoVideoState photos;
            photos.pickImages();
            // The drawing is expected among the picked files; this row asks for no refusal.
            QTRY_COMPARE(photos.pickedFiles, QStringList(file));
        });
        row("with a code", [](const QString &file) {
            choose(file);
            CodeScanner scanner;
            // The spy has to listen before the file is picked, or a signal sent at once would be
            // missed.
            const QSignalSpy nothing(&scanner, &CodeScanner::nothingFound);
            scanner.pickFromGallery();
            QTRY_COMPARE(nothing.count(), 1);
        });
    }

    void openNothingElse()
    {
        QFETCH(Use, use);
        const PryingDrawing photo;
        use(photo.file());
        // A failed check inside the function ends just that function, so this one is still made.
        QVERIFY(!photo.hasOpenedTheOther());
    }
};

QUORVAN_TEST(PryingPhotosTest)
#include "tst_prying_photos.moc"

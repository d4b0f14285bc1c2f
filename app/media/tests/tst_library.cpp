#include "core/deployment.h"
#include "media/ffmpeg.h"
#include "media/library/gallery_thumb_cache.h"
#include "media/library/thumbnails.h"
#include "media/picker/album_assets_notifier.h"
#include "media/picker/albums_notifier.h"
#include "media/tests/picture_folder.h"
#include "testing/testing.h"
#include <QPainter>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

static QList<MediaAlbum> albums(bool videosOnly = false)
{
    return await(mediaLibrary()->albums(videosOnly)).value();
}

static QStringList titles(AlbumAssetsNotifier &paging)
{
    QStringList titles;
    for (const AssetWrapper &row : paging.assets()->rows())
        titles.append(row.asset.title);
    return titles;
}

static QString mainColour(const QByteArray &jpeg, QPoint at = {50, 50})
{
    if (jpeg.isEmpty()) return u"none"_s;
    const QColor colour = QImage::fromData(jpeg).pixelColor(at);
    return colour.red() > 200 ? u"red"_s : colour.blue() > 200 ? u"blue"_s : u"neutral"_s;
}

// Stored with its left half red and its right one blue; upright, the red half is on top.
static QByteArray sidewaysPicture()
{
    QImage flag(400, 300, QImage::Format_RGB32);
    flag.fill(Qt::red);
    QPainter(&flag).fillRect(200, 0, 200, 300, Qt::blue);
    const QByteArray turned =
        QByteArray::fromHex("ffe10022 457869660000 4d4d002a00000008 0001 011200030000000100060000 00000000");
    return PictureFolder::jpeg(flag).insert(2, turned);
}

static QByteArray blueVideo(const QString &size = u"320x240"_s)
{
    const QTemporaryDir folder;
    QFile file(folder.filePath(u"blue.mp4"_s));
    FFmpeg().run(u"-f lavfi -i color=blue:s=%1:d=0.04 -c:v mjpeg -pix_fmt yuvj420p"_s.arg(size).split(u' ')
                 << file.fileName());
    return file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray();
}

class LibraryTest : public QObject {
    Q_OBJECT
    const QByteArray red = PictureFolder::jpeg(QColor(Qt::red));

private Q_SLOTS:
    void cleanup() { Deployment::use({{u"ffmpegPath"_s, u"ffmpeg"_s}}); }

    void foldersAreAlbums()
    {
        PictureFolder folder;
        folder.add(u"Shop/broken.JPG"_s, {});
        folder.add(u"Clips/b.mp4"_s, "?");
        folder.add(u"Shop/c.png"_s, red);
        for (const char *leftOut : {".hidden/d.jpg", "Papers/e.pdf", "Papers/jpg"})
            folder.add(QString::fromLatin1(leftOut), red);
        QVERIFY(QFile::link(folder.root(), folder.path(u"Shop/loop"_s)));
        mediaLibrary() = std::make_unique<FolderLibrary>(QStringList{folder.root(), folder.path(u"Clips"_s)});

        AlbumsNotifier notifier;
        const auto listed = [&] {
            await(notifier.loadAlbums());
            QStringList lines;
            for (const AlbumWrapper &row : notifier.albums()->rows())
                lines.append(u"%1 %2 %3"_s.arg(row.album.name).arg(row.assetCount).arg(row.cover.title));
            return lines.join(u", "_s);
        };
        QCOMPARE(listed(), "All media 3 broken.JPG, Shop 2 broken.JPG, Clips 1 b.mp4");
        notifier.galleryType = GalleryType::ForReels;
        QCOMPARE(listed(), "All media 1 b.mp4, Clips 1 b.mp4");
    }

    void thumbnail_data()
    {
        QTest::addColumn<QString>("name");
        QTest::addColumn<QByteArray>("content");
        QTest::addColumn<QString>("top");
        QTest::addColumn<QString>("bottom");
        const QByteArray video = blueVideo();
        const QByteArray preview = QByteArray::fromHex("ffe50006ffd8ffd9");
        QTest::newRow("sideways") << "a.jpg" << sidewaysPicture() << "red"
                                  << "blue";
        QTest::newRow("with more after its end") << "a.jpg" << red + "\xFF\xDA more" << "red"
                                                 << "red";
        QTest::newRow("empty") << "a.jpg" << QByteArray() << "none"
                               << "none";
        QTest::newRow("cut off") << "a.jpg" << red.chopped(900).insert(2, preview) << "none"
                                 << "none";
        QTest::newRow("wrongly named") << "a.jpg" << video << "none"
                                       << "none";
        QTest::newRow("too large") << "a.png" << QByteArray("P6 30000 30000 255 ...") << "none"
                                   << "none";
        QTest::newRow("video") << "-i 50%d: a.mp4" << video << "blue"
                               << "blue";
        QTest::newRow("video above 8K") << "a.mp4" << blueVideo(u"6400x6400"_s) << "neutral"
                                        << "neutral";
        QTest::newRow("cut-off video") << "a.mp4" << video.first(100) << "neutral"
                                       << "neutral";
    }

    void thumbnail()
    {
        QFETCH(QString, name);
        QFETCH(QByteArray, content);
        PictureFolder folder;
        folder.add(name, content);
        const MediaAsset asset = await(mediaLibrary()->assets(albums().first(), 0, 1))->first();
        const QByteArray jpeg = mediaLibrary()->thumbnail(asset, 100).result();
        QTEST(mainColour(jpeg, {80, 20}), "top");
        QTEST(mainColour(jpeg, {20, 80}), "bottom");
        if (!jpeg.isEmpty()) QCOMPARE(QImage::fromData(jpeg).size(), QSize(100, 100));

        QVERIFY(QFile::remove(folder.path(name)));
        QVERIFY(mediaLibrary()->thumbnail(asset, 100).result().isEmpty());
    }

    void aListOfVideosIsNone()
    {
        PictureFolder folder;
        folder.add(u"film.mp4"_s, blueVideo());
        const QString list = folder.add(u"list.mp4"_s, "ffconcat version 1.0\nfile film.mp4\n");
        QCOMPARE(mainColour(thumbnails::make(MediaItem::video(list), 100).result()), "neutral");
    }

    void doesWithoutFFmpeg()
    {
        PictureFolder folder;
        const MediaItem video = MediaItem::video(folder.add(u"a.mp4"_s, blueVideo()));
        Deployment::use({{u"ffmpegPath"_s, u"/nowhere/ffmpeg"_s}});
        QVERIFY(!FFmpeg().run({u"-version"_s}).succeeded());
        QCOMPARE(mainColour(thumbnails::make(video, 100).result()), "neutral");
    }

    void endsAnFFmpegThatIsTooLate()
    {
        QVERIFY(FFmpeg().run({u"-version"_s}).succeeded());
        QVERIFY(
            !FFmpeg().run(u"-re -f lavfi -i color -f null -"_s.split(u' '), QDeadlineTimer(100)).succeeded());
    }

    void pagesThroughAnAlbum()
    {
        PictureFolder folder(197);
        folder.add(u"broken.jpg"_s, "?");
        folder.add(u"sideways.jpg"_s, sidewaysPicture());
        folder.add(u"video.mp4"_s, blueVideo());
        FakeLibrary *library = FakeLibrary::of(folder);
        const MediaAlbum all = albums().first();
        AlbumAssetsNotifier paging;
        paging.loadMore();
        paging.loadAssets(all, GalleryType::ForChat);
        QCOMPARE(paging.assets()->count(), 80);

        library->nextPageFails = true;
        paging.loadMore();
        QVERIFY(paging.hasMore() && !paging.hasFailed());

        const Answer late = library->nextPageWaitsFor.emplace();
        folder.add(u"later.jpg"_s, red);
        paging.loadMore();
        paging.loadMore();
        late.give();
        QTRY_COMPARE(paging.assets()->count(), 200);
        QCOMPARE(titles(paging).mid(79, 2), QStringList({"79.jpg", "80.jpg"}));
        paging.loadMore();
        QVERIFY(!paging.hasMore());
        paging.loadMore();
        QCOMPARE(library->pages, QList({80, 120, 120, 120}));

        const auto held = [&](int row) {
            return GalleryThumbCache::get(GalleryThumbCache::key(paging.assets()->at(row).asset, 250));
        };
        QTRY_COMPARE_WITH_TIMEOUT(mainColour(held(199)), "blue", 60000);
        QTRY_COMPARE(mainColour(held(198)), "red");
        QCOMPARE(mainColour(held(197)), "none");

        paging.loadAssets(all, GalleryType::ForReels);
        QCOMPARE(titles(paging), QStringList("video.mp4"));

        library->nextPageFails = true;
        paging.loadAssets(all, GalleryType::ForChat);
        QVERIFY(paging.hasFailed() && !paging.hasMore() && !paging.isLoading());
    }

    void aSupersededLoadPublishesNothing()
    {
        PictureFolder folder;
        folder.add(u"First/a.jpg"_s, red);
        folder.add(u"Second/b.jpg"_s, red);
        FakeLibrary *library = FakeLibrary::of(folder);
        const QList<MediaAlbum> listed = albums();
        AlbumAssetsNotifier paging;
        const Answer late = library->nextPageWaitsFor.emplace();
        paging.loadAssets(listed[1], GalleryType::ForChat);
        paging.loadAssets(listed[2], GalleryType::ForChat);

        const QSignalSpy changes(&paging, &AlbumAssetsNotifier::changed);
        late.give();
        QTRY_VERIFY(
            !GalleryThumbCache::get(GalleryThumbCache::key(paging.assets()->at(0).asset, 250)).isEmpty());
        QCOMPARE(titles(paging), QStringList("b.jpg"));
        QCOMPARE(changes.count(), 0);
    }

    void holdsThe600ThumbnailsUsedLast()
    {
        for (int key = 0; key < 600; ++key)
            GalleryThumbCache::put(QString::number(key), "old");
        GalleryThumbCache::put(u"5"_s, "new");
        QCOMPARE(GalleryThumbCache::get(u"0"_s), "old");
        GalleryThumbCache::put(u"600"_s, "new");
        for (int key = 0; key <= 600; ++key)
            QCOMPARE(GalleryThumbCache::get(QString::number(key)).isEmpty(), key == 1);
    }
};

QUORVAN_TEST(LibraryTest)
#include "tst_library.moc"

/*
 * Opens PictureView in a real window with pictures of one colour and a film made by FFmpeg, and
 * judges it by the colours, texts and items that can be seen. The film from initTestCase is shared
 * by later video tests: red for 100 seconds, then blue for 100, so the colour tells the position.
 * open() shows the viewer as a sheet, a route or a panel page and gives the Answer that tells when
 * it has closed. Loading, moving and playing take time, so many checks wait with EVENTUALLY.
 */
#include "core/deployment.h"
#include "core/storage/data_folder.h"
#include "core/theme.h"
#include "core/translation_provider.h"
#include "dialogs/dialogs.h"
#include "media/ffmpeg.h"
#include "media/tests/picture_folder.h"
#include "media/tests/shown_cells.h"
#include "media/tests/viewer_window.h"
#include "media/viewer/video_picture.h"
#include "platform/platform_services.h"
#include "platform/qt/loaded_multimedia.h"
#include "testing/prying_drawing.h"
#include "testing/testing.h"
#include <QPainter>
#include <csignal>

using namespace Qt::StringLiterals;

static QString pathOf(const QString &name)
{
    return DataFolder::path() + u'/' + name;
}

// Of the colour that it is named after, with a white left edge.
static QString picture(const QString &name)
{
    QImage image(800, 600, QImage::Format_RGB32);
    // QColor reads the base name, so 0/red.png is red. Pure green has to be called lime, as the
    // name green gives a darker one than Qt::green.
    image.fill(QColor(QFileInfo(name).baseName()));
    // The painter is a temporary that ends with this line, so it is done before the image is
    // saved.
    QPainter(&image).fillRect(0, 0, 200, 600, Qt::white);
    QDir().mkpath(QFileInfo(pathOf(name)).path());
    image.save(pathOf(name));
    return pathOf(name);
}

static QStringList threePictures()
{
    return {picture(u"red.png"_s), picture(u"lime.png"_s), picture(u"blue.png"_s)};
}

static QString firstHalf(const QString &file)
{
    const QString half = pathOf(u"half of "_s + QFileInfo(file).fileName());
    QFile::copy(file, half);
    QFile::resize(half, QFileInfo(file).size() / 2);
    return half;
}

static Answer open(const QString &way, const QVariantMap &properties)
{
    if (way == "sheet"_L1) return dialogs::childbottomsheet(u"PictureView"_s, properties);
    if (way == "route"_L1) return rootNavigator->push(u"PictureView"_s, properties);
    return panelNavProvider->push(u"PictureView"_s, properties);
}

static void openItems(const QList<MediaItem> &items)
{
    open(u"route"_s, {{u"mediaItems"_s, MediaItem::toVariant(items)}});
}

static QString contents(const PictureViewState *viewer)
{
    // An entry shows its name or its url, then its caption; trimming drops the space where there
    // is none. Example: "red.png first, lime.png".
    QStringList entries;
    for (const MediaEntry *entry : viewer->entries())
        entries += (entry->name() + entry->url() + u' ' + entry->caption()).trimmed();
    return entries.join(u", "_s);
}

// In the picker's grid, once that has come to rest.
static bool clickCell(TestWindow &window, const QString &title)
{
    // Holds the cell's middle from the last look. Only when two looks in a row give the same point
    // has the grid come to rest, and a click will hit the cell.
    QPointF place;
    const bool rests = QTest::qWaitFor(
        [&] {
            window.grabWindow(); // lays it out
            for (const ThumbPicture *thumb : thumbsInSight(window.contentItem())) {
                if (thumb->property("asset").value<MediaAsset>().title != title || !thumb->isShown())
                    continue;
                const QPointF middle = thumb->mapToScene(thumb->boundingRect().center());
                return std::exchange(place, middle) == middle;
            }
            return false;
        },
        Patience);
    if (rests) window.clickAt(place.toPoint());
    return rests;
}

class ViewerTest : public QObject {
    Q_OBJECT

    QString video() const { return pathOf(u"film #1.mp4"_s); }

private Q_SLOTS:
    void initTestCase()
    {
        platformServices().multimedia = std::make_unique<LoadedMultimedia>();
        // 5 frames a second and -g 5 give a key frame at least every second, so a seek has little
        // to decode.
        const QString redThenBlue =
            u"-f lavfi -i color=red:160x120:r=5:d=100[a];color=blue:160x120:r=5:d=100[b];"
            "[a][b]concat -f lavfi -i sine=r=8000:d=200 -c:v libx264 -preset ultrafast "
            "-g 5 -pix_fmt yuv420p -c:a aac"_s;
        // The path is added after the split, as its name holds a space and would fall into two
        // arguments.
        QVERIFY(FFmpeg().run(redThenBlue.split(u' ') << FFmpeg::path(video())).succeeded());
    }

    // Warnings that name a .qml file fail the test, save those that go on to say "no picture".
    void init() { QTest::failOnWarning(QRegularExpression(u"\\.qml(?!.*no picture)"_s)); }
    void cleanup() { appContainer.clear(); }

    void closesItselfAlone_data()
    {
        QTest::addColumn<QString>("way");
        QTest::addColumn<int>("width");
        for (const char *way : {"route", "panel", "sheet"})
            for (const int width : {400, 1280})
                QTest::addRow("%s %d", way, width) << way << width;
    }

    void closesItselfAlone()
    {
        QFETCH(QString, way);
        QFETCH(int, width);
        ViewerWindow window({width, 720});
        // The last two empty the viewer, which must close it just as Back and Escape do.
        const QList<std::function<void()>> waysOut{
            [&] {
                window.keepPicture();
                window.click(u"Back"_s);
            },
            [&] { window.press(Qt::Key_Escape); },
            [&] { window.click(u"Delete"_s); },
            [&] { window.viewer()->reconcileGallerySelection({}); },
        };
        for (int turn = 0; turn < waysOut.size(); ++turn) {
            // Each turn has a path of its own, such as 0/red.png, so a picture kept from the turn
            // before can't pass for this one.
            const Answer closed =
                open(way, {{u"imageFiles"_s, QStringList{picture(u"%1/red.png"_s.arg(turn))}}});
            EVENTUALLY(window.viewer() && window.showsColour(Qt::red));
            waysOut[turn]();
            QVERIFY2(closed.isGiven(), qPrintable(QString::number(turn)));
            EVENTUALLY(!window.viewer() && window.find(u"Beneath"_s));
        }
    }

    void showsWhatItIsGiven()
    {
        ViewerWindow window;
        // A null file and an empty address count as no media, so the page opens with its message
        // instead of an entry.
        addPage(u"Opener"_s, R"(MyButton {
            text: "Open"
            onClicked: AppRoutes.gotoPictureView(false, [], [null], [""])
        })");
        panelNavProvider->push(u"Opener"_s);
        QVERIFY(window.click(u"Open"_s));
        QVERIFY(window.find(u"No media available"_s));
        window.keepPicture(u"empty"_s);
        window.press(Qt::Key_Escape);
        EVENTUALLY(window.find(u"Open"_s));

        const QVariant none = QVariant::fromValue(nullptr);
        open(u"route"_s, {{u"isViewOnly"_s, true},
                          {u"imageUrls"_s, QStringList{u"assets/images/slide_sales.svg"_s}},
                          {u"imageFiles"_s, QVariantList{none, picture(u"red.png"_s)}}});
        QCOMPARE(contents(window.viewer()), u"red.png, assets/images/slide_sales.svg"_s);
        QVERIFY(!window.find(u"Delete"_s));
        window.press(Qt::Key_Right);
        EVENTUALLY(!window.shown("Loading") && !window.showsColour(Qt::red));
        QVERIFY(window.find(u"2 / 2"_s) && !window.shown("BrokenSign"));
    }

    void keepsItsActionsClearOfASheetsCross()
    {
        ViewerWindow window;
        addPage(u"Opener"_s, R"(MyButton {
            id: root
            property Component turn: IconButton { text: "Turn"; iconName: "edit" }
            property var files
            text: "Open"
            onClicked: Dialogs.childbottomsheet("PictureView", {actions: [root.turn], imageFiles: root.files})
        })");
        panelNavProvider->push(u"Opener"_s, {{u"files"_s, threePictures()}});
        QVERIFY(window.click(u"Open"_s));
        EVENTUALLY(window.viewer() && window.showsColour(Qt::red));
        window.keepPicture();
        const QQuickItem *action = window.find(u"Turn"_s);
        QVERIFY(action);
        // The action's right edge, measured from the left edge of Close: at most 0 means that they
        // don't overlap.
        QVERIFY(action->mapToItem(window.find(u"Close"_s), {action->width(), 0}).x() <= 0);
    }

    void turnsDeletesAndKeepsCaptions()
    {
        ViewerWindow window;
        const Answer closed = open(u"route"_s, {{u"imageFiles"_s, threePictures()}});
        QVERIFY(window.click(u"Add a caption..."_s));
        window.type(u"first"_s);
        window.press(Qt::Key_Escape);
        QVERIFY(window.keepInput() && !closed.isGiven());

        window.drag(window.at(0.7, 0.5), window.at(0.3, 0.5));
        EVENTUALLY(window.showsColour(Qt::green));
        QVERIFY(window.find(u"2 / 3"_s) && !window.find(u"first"_s));

        const QPoint third = window.find(u"blue.png"_s)->mapToScene({24, 24}).toPoint();
        // A click on a thumbnail shows its picture, and one on the picture already shown deletes
        // it. The second half of a double click must not count as that, so all three are still
        // there.
        QTest::mouseDClick(&window, Qt::LeftButton, {}, third);
        EVENTUALLY(window.showsColour(Qt::blue));
        QCOMPARE(contents(window.viewer()), u"red.png first, lime.png, blue.png"_s);

        window.lookFirst();
        // Now a single click deletes blue.png, and the picture before it is shown.
        window.clickAt(third);
        EVENTUALLY(window.showsColour(Qt::green));
        QVERIFY(window.click(u"red.png"_s));
        QVERIFY(window.find(u"1 / 2"_s) && window.find(u"first"_s));

        for (const int width : {400, 1280}) {
            for (const Theme::Choice look : {Theme::Dark, Theme::Light}) {
                window.resize(width, 720);
                theme->choose(look);
                EVENTUALLY(window.showsColour(Qt::red, 0.5, 0.5));
                window.keepPicture(u"%1 %2"_s.arg(width).arg(look));
            }
        }
        translationProvider->changeLanguage(u"hi"_s);
        window.resize(400, 720);
        window.viewer()->goToPage(1);
        window.keepPicture(u"hindi"_s);
        // Kept in a variable so that the language is set back before QVERIFY can leave the test;
        // the later tests look for English texts.
        const bool isTranslated = QTest::qWaitFor([&] { return window.find(u"कैप्शन जोड़ें..."_s); }, Patience);
        translationProvider->changeLanguage(u"en"_s);
        QVERIFY(isTranslated);
        window.viewer()->goToPage(0);

        QVERIFY(window.click(u"Delete"_s)); // it takes the keyboard with it
        window.press(Qt::Key_Escape);
        QVERIFY(closed.isGiven());
    }

    void aHeldSpaceShowsAnEntryAndDeletesNone()
    {
        ViewerWindow window;
        open(u"route"_s, {{u"imageFiles"_s, threePictures()}});
        EVENTUALLY(window.find(u"blue.png"_s));
        window.find(u"blue.png"_s)->forceActiveFocus();
        // A held key repeats. The first press shows the picture, and a repeat must not act as the
        // second click that deletes.
        window.hold(Qt::Key_Space);
        QCOMPARE(contents(window.viewer()), u"red.png, lime.png, blue.png"_s);
        QCOMPARE(window.viewer()->currentIndex(), 2);
    }

    void zoomsByWheelAndPinch()
    {
        ViewerWindow window;
        open(u"route"_s, {{u"imageFiles"_s, threePictures()}});
        EVENTUALLY(window.showsColour(Qt::red));
        const auto zoom = [&] { return window.shown("ZoomView")->property("zoom").toDouble(); };
        const auto turnWheel = [&](QPoint at, int notches) {
            QWheelEvent wheel(at, at, {}, {0, 120 * notches}, {}, {}, Qt::NoScrollPhase, false);
            QCoreApplication::sendEvent(&window, &wheel);
        };

        turnWheel(window.at(0.25, 0.5), 50); // over the white edge
        // The limit is four times the ratio of two scales, 1280 / 800 = 1.6 by width and 664 / 600
        // = 1.107 by height: about 5.78. It is compared in whole per cent.
        QCOMPARE(qRound(zoom() * 100), qRound(400 * (1280.0 / 800) / (664.0 / 600)));
        // The point under the pointer stays in place, so the white edge is still in sight.
        QVERIFY(window.showsColour(Qt::white));
        window.drag(window.at(0.9, 0.5), window.at(0.1, 0.5)); // moves the picture, and turns no page
        EVENTUALLY(window.showsColour(Qt::red));
        QCOMPARE(window.viewer()->currentIndex(), 0);
        turnWheel(window.at(0.5, 0.5), -50);
        QCOMPARE(zoom(), 0.5);

        window.spread(window.at(0.5, 0.5), 40, 300);
        // By how much depends on when the fingers are known to pinch, on a slow till later.
        QVERIFY(zoom() > 0.5);
        QCOMPARE(window.viewer()->currentIndex(), 0);
    }

    void keepsWhatIsStillSelected()
    {
        PictureViewState viewer;
        viewer.resolveItems({}, {u"/a/1.jpg"_s, u"/a/2.jpg"_s, u"/a/3.jpg"_s}, {u"logo.png"_s});
        viewer.entries()[2]->setCaption(u"mine"_s);
        viewer.goToPage(3);
        // Files are matched by name: /b/3.jpg keeps the entry of /a/3.jpg with its caption, 1 and
        // 2 go, and the two 4.jpg make one. logo.png is an address and stays.
        viewer.reconcileGallerySelection({MediaItem::image(u"/a/4.jpg"_s), MediaItem::image(u"/b/4.jpg"_s),
                                          MediaItem::image(u"/b/3.jpg"_s)});
        QCOMPARE(contents(&viewer), u"3.jpg mine, logo.png, 4.jpg"_s);
        // It was 3, past the end of the three entries left, so it falls to the last.
        QCOMPARE(viewer.currentIndex(), 2);

        viewer.reconcileGallerySelection(QList<MediaItem>(1100, {.url = u"logo.png"_s}));
        viewer.goToPage(1050);
        viewer.reconcileGallerySelection({});
        // Page 1050 of 1100 items comes down to 999, the index of the thousandth entry.
        QCOMPARE(viewer.currentIndex(), 999);
    }

    void addsMoreAndLosesNothing_data() { closesItselfAlone_data(); }

    void addsMoreAndLosesNothing()
    {
        QFETCH(QString, way);
        QFETCH(int, width);
        const PictureFolder folder(100);
        ViewerWindow window({width, 720});
        const QStringList files{folder.picture(95), folder.picture(2), picture(u"red.png"_s),
                                folder.picture(1)};
        open(way, {{u"imageFiles"_s, files}});
        EVENTUALLY(window.viewer());
        // Turns null if the viewer is destroyed; the same one has to outlive both visits to the
        // picker.
        const QPointer viewer = window.viewer();
        for (MediaEntry *entry : viewer->entries())
            entry->setCaption(u"of "_s + entry->name());

        QVERIFY(window.click(u"Add more"_s));
        // Four items are given, but red.png is not in the folder and 95.jpg is far down, so two
        // are counted for now.
        EVENTUALLY(window.find(u"2/5"_s));
        window.press(Qt::Key_Escape); // out of select mode
        window.press(Qt::Key_Escape);
        EVENTUALLY(!window.find(u"Albums"_s) && window.find(u"1 / 4"_s));

        QVERIFY(window.click(u"Add more"_s));
        QVERIFY(clickCell(window, u"2.jpg"_s)); // unticks it
        window.keepPicture();
        QVERIFY(window.click(u"Albums"_s));
        // Changing tabs ends select mode, so the click on 3.jpg answers at once without Done.
        QVERIFY(window.click(u"Photos"_s));
        QVERIFY(clickCell(window, u"3.jpg"_s));
        // Entries that stay keep their order and caption; the new one comes last, without a
        // caption.
        QTRY_COMPARE_WITH_TIMEOUT(contents(viewer),
                                  u"95.jpg of 95.jpg, red.png of red.png, 1.jpg of 1.jpg, 3.jpg"_s, Patience);
        EVENTUALLY(window.find(u"of 95.jpg"_s) && !window.find(u"Albums"_s));
    }

    void aVideosCoverIsNotOpened_data()
    {
        QTest::addColumn<QString>("type");
        QTest::addColumn<bool>("isPlayed");
        QTest::addRow("a drawing") << u"image/svg+xml"_s << true;
        QTest::addRow("a drawing that is said to be a photo") << u"image/png"_s << false;
    }
    void aVideosCoverIsNotOpened()
    {
        QFETCH(QString, type);
        QFETCH(bool, isPlayed);
        const PryingDrawing cover;
        const QString film = pathOf(QLatin1StringView(QTest::currentDataTag()) + u".mkv"_s);
        // -attach puts the drawing into the film, and the mimetype is what the film says about it,
        // true or not.
        const QStringList attached{u"-attach"_s, cover.file(), u"-metadata:s:t"_s, u"mimetype="_s + type};
        QVERIFY(FFmpeg().make(film, u"-f lavfi -i color=red:160x120:d=1"_s.split(u' ') + attached));
        ViewerWindow window;
        openItems({MediaItem::video(film)});
        // The film plays if its cover is named as a drawing, and gets the broken sign if the
        // drawing is called a photo.
        EVENTUALLY(isPlayed ? window.showsColour(Qt::red) : window.shown("BrokenSign") != nullptr);
        const QPointer shown = qobject_cast<VideoPicture *>(window.shown("VideoPicture"));
        EVENTUALLY(!shown->playing()); // told after the cover
        QVERIFY(!cover.hasOpenedTheOther());
    }

    void aVideoThatIsCoveredBeforeItBeginsKeepsStill()
    {
        ViewerWindow window;
        openItems({MediaItem::video(video())});
        EVENTUALLY(window.shown("VideoPicture"));
        const QPointer shown = qobject_cast<VideoPicture *>(window.shown("VideoPicture"));
        // Makes sure that the video has not begun when the other page covers it, as the test would
        // prove nothing otherwise.
        QVERIFY(!shown->initialized() && !shown->broken() && window.shown("Loading"));
        rootNavigator->push(u"Beneath"_s);
        EVENTUALLY(shown->initialized());
        QVERIFY(!shown->playing());
        rootNavigator->pop();
        QVERIFY(window.click(u"Play"_s));
        EVENTUALLY(shown->playing());
    }

    void aVideoThatIsClosedBeforeItBeginsLeavesNoProcess()
    {
        // Runs also when a QVERIFY leaves the test early, so later tests get the usual ffmpeg
        // back.
        const auto restore = qScopeGuard([] { Deployment::use({{u"ffmpegPath"_s, u"ffmpeg"_s}}); });
        QFile slow(pathOf(u"ffmpeg.sh"_s)), started(pathOf(u"started"_s));
        QVERIFY(slow.open(QIODevice::WriteOnly));
        // $$ is the number of the shell, and exec turns that very process into sleep, so the file
        // names the process that has to end.
        const QByteArray note = "echo $$ > '" + started.fileName().toUtf8() + "'\n";
        slow.write("#!/bin/sh\n" + note + "exec sleep 600\n");
        slow.setPermissions(QFile::ReadOwner | QFile::ExeOwner);
        // A file still open for writing can't be run on Linux.
        slow.close();
        Deployment::use({{u"ffmpegPath"_s, slow.fileName()}});
        ViewerWindow window;
        openItems({MediaItem::video(video())});
        EVENTUALLY(started.size() > 0);
        rootNavigator->pop();
        QVERIFY(started.open(QIODevice::ReadOnly));
        const pid_t process = started.readAll().toInt();
        // Signal 0 is not delivered; kill only tells whether the process is there.
        EVENTUALLY(kill(process, 0) != 0);
    }

    void playsAVideo()
    {
        ViewerWindow window;
        openItems({MediaItem::video(video()), MediaItem::image(picture(u"lime.png"_s))});
        EVENTUALLY(window.showsColour(Qt::red));
        const QPointer shown = qobject_cast<VideoPicture *>(window.shown("VideoPicture"));
        EVENTUALLY(shown->elapsed() > 0 && window.find(u"03:20"_s));

        QVERIFY(window.click(u"Pause"_s));
        EVENTUALLY(!shown->playing());
        const QQuickItem *bar = window.shown("QQuickSlider");
        const auto onBar = [&](double share) {
            return bar->mapToScene({share * bar->width(), 14}).toPoint();
        };
        // 0.6 of 200 seconds is 120, which is in the blue half. The mouse hits whole pixels, so
        // the position may be up to 3 seconds off.
        window.drag(onBar(0.2), onBar(0.6));
        EVENTUALLY(window.showsColour(Qt::blue));
        QVERIFY(!shown->playing() && qAbs(shown->elapsed() - 120000) < 3000);
        QVERIFY(window.click(u"Mute"_s));
        EVENTUALLY(shown->muted() && window.find(u"Unmute"_s));
        window.keepPicture();

        shown->seek(199500); // to its end, and once more
        QVERIFY(window.click(u"Play"_s));
        // Stops by itself at the end and keeps the last picture; Play then begins again in the red
        // half.
        EVENTUALLY(!shown->playing());
        QVERIFY(window.showsColour(Qt::blue));
        QVERIFY(window.click(u"Play"_s));
        EVENTUALLY(window.showsColour(Qt::red));

        rootNavigator->push(u"Beneath"_s); // only what is seen plays
        EVENTUALLY(!shown->playing());
        rootNavigator->pop();
        QVERIFY(window.click(u"Play"_s));
        // Turning the page stops the video at once, and turning back starts it again without a
        // click, unlike coming back from a page on top.
        window.viewer()->goToPage(1);
        QVERIFY(!shown->playing());

        window.viewer()->goToPage(0);
        EVENTUALLY(shown->initialized() && shown->playing());
        QVERIFY(window.click(u"Back"_s));
        EVENTUALLY(!shown && window.find(u"Beneath"_s));

        // 3725.999 seconds are 1 hour, 2 minutes and 5 seconds: the hour is left out and the rest
        // of a second cut off.
        QCOMPARE(VideoPicture::durationText(3725999), u"02:05"_s);
    }

    void showsWhereAPausedVideoIsAfterTheWindowWasBusy()
    {
        ViewerWindow window;
        openItems({MediaItem::video(video())});
        EVENTUALLY(window.showsColour(Qt::red) && window.find(u"03:20"_s));
        auto *shown = qobject_cast<VideoPicture *>(window.shown("VideoPicture"));
        shown->setPlaying(false);
        EVENTUALLY(!shown->playing());
        // In the blue half. The sleep then blocks the window's thread, so nothing it has to do for
        // the new picture can happen in that time.
        shown->seek(120'000);
        QThread::msleep(700); // Qt waits 300 ms for somebody to take a picture
        EVENTUALLY(window.showsColour(Qt::blue));
    }

    void showsTheSignForABadFile()
    {
        QFile(pathOf(u"empty"_s)).open(QIODevice::WriteOnly);
        QFile text(pathOf(u"letter.jpg"_s));
        QVERIFY(text.open(QIODevice::WriteOnly) && text.write("Dear customer, ...") && text.flush());
        QFile huge(pathOf(u"huge.ppm"_s));
        // Only a header: 30000 x 30000 pixels would take 2.7 GB at three bytes each, and none
        // follow. The flush writes it out, as the file stays open.
        QVERIFY(huge.open(QIODevice::WriteOnly) && huge.write("P6 30000 30000 255 ") && huge.flush());

        QList<MediaItem> bad{MediaItem::image(firstHalf(picture(u"red.png"_s))),
                             MediaItem::image(huge.fileName()),
                             MediaItem::video(firstHalf(video())),
                             {.url = u"http://127.0.0.1:1/logo.png"_s},
                             MediaItem::image(firstHalf(picture(u"red.jpg"_s)))};
        // Each as a picture and as a film, which makes eleven items with the five above.
        for (const QString &file : {pathOf(u"empty"_s), pathOf(u"gone"_s), text.fileName()})
            bad << MediaItem::image(file) << MediaItem::video(file);
        ViewerWindow window;
        for (const MediaItem &item : std::as_const(bad)) {
            openItems({item});
            QTRY_VERIFY2_WITH_TIMEOUT(window.shown("BrokenSign"), qPrintable(item.file), Patience);
            QVERIFY(!window.shown("Loading"));
            rootNavigator->pop();
        }
    }
};

QUORVAN_TEST(ViewerTest)
#include "tst_viewer.moc"

/*
 * Drives the Gallery page with mouse, wheel and key events over folders of test pictures and reads
 * the selection back from the page's own controller. PickerWindow pushes the picker above another
 * page and keeps the Answer, which tells an open picker from a closed one and holds what was
 * picked. The helpers that aim at cells find the grid through its thumbnails, so tests wait for
 * fills() before they use them. One slot tests DragSelection without a window.
 */
#include "dialogs/dialogs.h"
#include "media/picker/drag_selection.h"
#include "media/tests/picture_folder.h"
#include "media/tests/shown_cells.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QGuiApplication>

using namespace Qt::StringLiterals;

// The picker over another page.
class PickerWindow : public TestWindow {
public:
    explicit PickerWindow(const QVariantMap &arguments = {}, QSize size = {398, 720}) : TestWindow(size)
    {
        rootNavigator->replaceAll(u"NodataPage"_s);
        answer = rootNavigator->push(u"Gallery"_s, arguments);
    }
    ~PickerWindow() override
    {
        openDialogs->closeSheets();
        rootNavigator->reset();
    }

    bool fills()
    {
        // A page that is still moving would make the points of cell() go stale, so the grid must
        // also have its left edge at 0.
        return QTest::qWaitFor([&] { return isGridFull(*this) && grid()->mapToScene({}).x() == 0; }, 30000);
    }

    QQuickItem *grid() const
    {
        // Climbs from the first thumbnail in sight to the view that holds it. Without a thumbnail
        // the result is null, so scrolled() and cell() need a filled grid.
        QQuickItem *item = thumbsInSight(contentItem()).value(0);
        while (item && !item->inherits("QQuickGridView"))
            item = item->parentItem();
        return item;
    }
    double scrolled() const { return grid()->property("contentY").toDouble(); }

    QPoint cell(int index) const
    {
        // Four columns with gaps of 2 and none after the last: (398 + 2) / 4 = 100 from cell to
        // cell. Cell 9 is in column 1 and row 2, so it is aimed at (150, 250) in the grid, less
        // what is scrolled.
        const double step = (width() + 2) / 4.0;
        return grid()
            ->mapToScene(QPointF(index % 4 + 0.5, index / 4 + 0.5) * step - QPointF(0, scrolled()))
            .toPoint();
    }

    void dragOver(const QList<int> &cells)
    {
        QPoint from = cell(cells.first());
        QTest::mousePress(this, Qt::LeftButton, {}, from);
        // The points are fixed before the mouse moves, so scrolling during the drag can't shift
        // the later ones.
        QList<QPoint> way;
        for (const int index : cells)
            way.append(cell(index));
        for (const QPoint to : std::as_const(way)) {
            for (int step = 1; step <= 5; ++step)
                QTest::mouseMove(this, from + (to - from) * step / 5);
            from = to;
        }
        QTest::mouseRelease(this, Qt::LeftButton, {}, from);
    }

    GalleryStateController *selection() const
    {
        for (QQuickItem *item = grid(); item; item = item->parentItem())
            if (auto *found = item->findChild<GalleryStateController *>()) return found;
        return nullptr;
    }

    QString selected() const
    {
        // In the order of the selection's rows, cut at the first dot: 9.jpg and 5.jpg give "9 5".
        QStringList names;
        for (const AssetWrapper &row : selection()->selectedAssets()->rows())
            names.append(row.asset.title.section(u'.', 0, 0));
        return names.join(u' ');
    }

    QStringList answeredFiles() const
    {
        QStringList files;
        // Reads the result without waiting for it, so the picker must have answered.
        for (const MediaItem &item : MediaItem::listOf(answer.await_resume()))
            files.append(item.file);
        return files;
    }

    Answer answer;
};

class PickerTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    // Qt Test forgets these patterns after each test function, so they are set again before each.
    void init() { QTest::failOnWarning(QRegularExpression(u"\\.qml|QQmlComponent"_s)); }

    void findsTheCellAtAPoint()
    {
        const PictureFolder folder(10);
        AlbumAssetsNotifier paging;
        paging.loadAssets(await(mediaLibrary()->albums(false))->first(), GalleryType::ForChat);
        DragSelection cells;
        cells.paging = &paging;
        cells.gridWidth = 398; // cells of 98, gaps of 2
        // 99 lies in the gap after a cell and still counts for it, and 398 is the last column's
        // edge. Ten pictures fill cells 0 to 9, so (250, 250), which would be cell 10, gives -1.
        const QList<std::pair<QPointF, int>> table{{{0, 0}, 0},      {{99, 99}, 0},  {{100, 0}, 1},
                                                   {{398, 0}, 3},    {{0, 100}, 4},  {{150, 250}, 9},
                                                   {{250, 250}, -1}, {{0, 300}, -1}, {{398.5, 0}, -1},
                                                   {{-0.5, 0}, -1},  {{0, -0.5}, -1}};
        for (const auto &[point, index] : table)
            QCOMPARE(cells.indexAt(point), index);
    }

    void selectsByDragging()
    {
        const PictureFolder folder(200);
        PickerWindow window;
        QVERIFY(window.fills());
        QTest::mousePress(&window, Qt::LeftButton, {}, window.cell(9));
        QTRY_COMPARE(window.selected(), "9"); // a long press
        for (const int index : {5, 1})
            QTest::mouseMove(&window, window.cell(index));
        QTest::mouseRelease(&window, Qt::LeftButton, {}, window.cell(1));
        QCOMPARE(window.selected(), "9 5 1");

        // Passing 22 and 18 a second time does not untick them. They are the fourth and fifth, so
        // 14 and 10 are left out, without the notice that a click brings below.
        window.dragOver({22, 18, 22, 18, 14, 10});
        QCOMPARE(window.selected(), "9 5 1 22 18");
        QCOMPARE(window.scrolled(), 0);
        QVERIFY(window.find("5/5"));
        QVERIFY(!window.find("You can select up to 5 items"));
        window.clickAt(window.cell(0));
        QTRY_VERIFY(window.find("You can select up to 5 items"));

        // A drag that begins on a picked cell unticks: 5 and 9 go, and 13 is not added though
        // there is room.
        window.dragOver({5, 9, 13});
        QCOMPARE(window.selected(), "1 22 18");
        window.clickAt(window.cell(22));
        QCOMPARE(window.selected(), "1 18");

        window.press(Qt::Key_Escape);
        QVERIFY(!window.selection()->canSelect() && !window.answer.isGiven());
        // Out of select mode an upward drag scrolls the grid and picks nothing.
        window.dragOver({21, 17, 13, 9});
        QCOMPARE(window.selected(), "");
        QTRY_VERIFY(window.scrolled() > 0);
    }

    void scrollsInSelectModeByWheelBarAndKeys()
    {
        const PictureFolder folder(200);
        PickerWindow window;
        QVERIFY(window.fills());
        QVERIFY(window.click("Select several"));
        QWheelEvent wheel(window.cell(5), window.cell(5), {}, {0, -125}, {}, {}, Qt::NoScrollPhase, false);
        QCoreApplication::sendEvent(&window, &wheel);
        QTRY_COMPARE(window.scrolled(), 100);
        window.clickAt(window.cell(8));
        QCOMPARE(window.selected(), "8");

        QTest::mousePress(&window, Qt::LeftButton, {}, {394, 150});
        QTest::mouseMove(&window, {394, 500});
        QTest::mouseRelease(&window, Qt::LeftButton, {}, {394, 500});
        QTRY_COMPARE(window.grid()->property("count"), 200);
        // End goes to 199, the last picture, and Up one row back: 199 - 4 = 195. The held Space
        // must tick it once, not on and off.
        window.press(Qt::Key_End);
        window.press(Qt::Key_Up);
        window.hold(Qt::Key_Space);
        QCOMPARE(window.selected(), "8 195");
        QVERIFY(window.cell(195).y() < 660);
    }

    void addingMoreKeepsWhatWasNotUnticked_data()
    {
        // The detour holds the buttons clicked between unticking one picture and adding another.
        // Out of select mode a click on a picture answers at once, so Done is clicked only where
        // the mode lasts.
        QTest::addColumn<QStringList>("detour");
        QTest::addColumn<bool>("staysInSelectMode");
        QTest::newRow("at once") << QStringList() << true;
        QTest::newRow("after the other tab") << QStringList{"Albums", "Photos"} << false;
        QTest::newRow("after leaving select mode") << QStringList{"Close"} << false;
        QTest::newRow("from an album") << QStringList{"Albums", "All media"} << false;
    }

    void addingMoreKeepsWhatWasNotUnticked()
    {
        QFETCH(QStringList, detour);
        QFETCH(bool, staysInSelectMode);
        const PictureFolder folder(100);
        const QStringList given{folder.picture(95), folder.picture(2), u"/camera/x.jpg"_s, folder.picture(1)};
        PickerWindow window({{"isAddMore", true}, {"preselectedPaths", given}});
        QVERIFY(window.fills());
        // Given as 95, 2, x, 1 but read in the order of the grid. 95 and x are not among the rows
        // here and must still come back in the answer.
        QCOMPARE(window.selected(), "1 2");
        window.clickAt(window.cell(2));
        for (const QString &button : detour)
            QVERIFY(window.click(button));
        QVERIFY(window.fills());
        window.clickAt(window.cell(14));
        if (staysInSelectMode) QVERIFY(window.click("Done"));
        // What was given keeps its order, less the unticked 2, and the new 14 comes last.
        QCOMPARE(window.answeredFiles(), QStringList({given[0], given[2], given[3], folder.picture(14)}));
        QCOMPARE(rootNavigator->stack().size(), 1);
    }

    void opensTheViewerOverItself()
    {
        PictureFolder folder(1);
        const QString video = folder.add(u"a.mp4"_s, "?");
        PickerWindow window;
        QVERIFY(window.fills());
        QVERIFY(window.click("Select several"));
        // The video is in cell 1, so it comes first in the list below.
        window.dragOver({1, 0});
        QVERIFY(window.click("Done"));
        const auto *sheet = openDialogs->sheets()->index(0).data(Qt::UserRole).value<OpenPage *>();
        QVERIFY(sheet);
        QCOMPARE(sheet->name(), "PictureView");
        QCOMPARE(MediaItem::listOf(sheet->properties()["mediaItems"]),
                 QList({MediaItem::video(video), MediaItem::image(folder.picture(0))}));
        QCOMPARE(sheet->properties()["mediaSource"], int(MediaSource::Camera));
        QTRY_VERIFY(window.find("1 / 2"));
        QVERIFY(!window.answer.isGiven());
    }

    void stepsBackWhereverItLies_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<bool>("asSheet");
        for (const int width : {398, 1280})
            for (const bool asSheet : {false, true})
                QTest::addRow("%d, %s", width, asSheet ? "sheet" : "route") << width << asSheet;
    }

    void stepsBackWhereverItLies()
    {
        QFETCH(int, width);
        QFETCH(bool, asSheet);
        const PictureFolder folder(3);
        PickerWindow window({}, {width, 720});
        // The route that the constructor pushed gives way to a sheet, and answer is replaced along
        // with it.
        if (asSheet) {
            rootNavigator->pop();
            window.answer = Util::showAdaptiveSheet(u"Gallery"_s, {}, true, false);
        }
        QVERIFY(window.click("Albums"));
        QTRY_VERIFY(window.find("All media"));
        window.press(Qt::Key_Return);
        QVERIFY(window.click("Select several"));
        QVERIFY(window.find("Tap a photo to select"));
        window.press(Qt::Key_Space);
        QVERIFY(window.find("1 / 5 selected"));

        // A held key must take one step only: out of select mode, with the album still open.
        window.hold(Qt::Key_Escape);
        QVERIFY(window.find("All media") && !window.find("Albums"));
        window.press(Qt::Key_Left, Qt::AltModifier);
        QVERIFY(window.find("Albums") && !window.answer.isGiven());
        QVERIFY(window.click("Close"));
        QVERIFY(window.answer.isGiven() && !window.answer.await_resume().isValid());
        QCOMPARE(rootNavigator->stack().size(), 1);
    }

    void picksOneVideoForReels()
    {
        PictureFolder folder(3);
        const QString video = folder.add(u"a.mp4"_s, "?");
        PickerWindow window({{"galleryType", int(GalleryType::ForReels)}, {"isAddMore", true}});
        QVERIFY(window.fills());
        QVERIFY(window.find("Select Video") && !window.find("Albums") && !window.find("Select several"));
        // The three pictures are not listed, so cell 0 is the video, and one click answers.
        window.clickAt(window.cell(0));
        QCOMPARE(window.answeredFiles(), QStringList(video));
    }

    void saysWhyThereIsNothingToSee()
    {
        PictureFolder folder;
        {
            const PickerWindow window;
            QTRY_VERIFY(window.find("There are no photos or videos in your picture and video folders."));
        }
        folder.add(u"broken.jpg"_s, "?");
        FakeLibrary *library = FakeLibrary::of(folder);
        library->access = MediaAccessState::denied;
        PickerWindow window;
        QVERIFY(window.click("Open Settings"));
        library->access = MediaAccessState::limited;
        // Sent by hand, as if the user came back to the application; the page then offers Manage
        // for the new access.
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        QVERIFY(window.click("Manage"));
        QCOMPARE(library->settingsOpened, 2);
        QTRY_VERIFY(window.find("broken_image"));
    }
};

QUORVAN_TEST(PickerTest)
#include "tst_picker.moc"

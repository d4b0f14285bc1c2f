/*
 * Drives the storage page through a real window, with real files below the main media folder.
 * init() empties that folder and builds the window; a test lays out its files with write(), and
 * open() then pushes the page and hands its state a files object that can refuse or wait. The
 * results are read from the state behind the page, from the disk and from the messages. Two tests
 * do without the page and call the formatting and the folder size directly.
 */
#include "dialogs/messages.h"
#include "media/directories.h"
#include "navigation/root_navigator.h"
#include "settings/storage/manage_storage_screen_state.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQmlContext>
#include <QQuickItem>
#include <QSemaphore>
#include <QSignalSpy>
#include <QThreadPool>

using namespace Qt::StringLiterals;

static const QString cleared = u"Storage cleared successfully"_s;

// Root may do everything, so here the names say what fails.
class BalkyFiles : public StorageFiles {
public:
    // One permit, which remove() takes and gives back at once. A test that holds it makes each
    // removal wait until it lets go.
    mutable QSemaphore mayDelete{1};

private:
    bool list(const Path &folder, std::vector<Path> &files) const override
    {
        return folder.filename() != "closed" && StorageFiles::list(folder, files);
    }
    bool remove(const Path &file) const override
    {
        mayDelete.acquire();
        mayDelete.release();
        return file.stem() != "stuck" && StorageFiles::remove(file);
    }
};

class StorageTest : public QObject {
    Q_OBJECT
    std::optional<TestWindow> window;
    // One object serves all the tests, so a permit kept by one of them would halt the removals in
    // the next.
    const std::shared_ptr<BalkyFiles> files = std::make_shared<BalkyFiles>();

    static QString path(const QString &name) { return Directories::mainMediaDir() + u'/' + name; }
    static bool exists(const QString &name) { return QFileInfo::exists(path(name)); }

    // resize() gives the file its length without writing content. A failed QVERIFY returns from
    // this helper alone: the test is marked as failed, but the caller goes on.
    static void write(const QString &name, int bytes)
    {
        QFile file(path(name));
        QVERIFY(QFileInfo(file).dir().mkpath(u"."_s) && file.open(QIODevice::WriteOnly) &&
                file.resize(bytes));
    }

    // Looks the object up by its QML id, in the context where the label was made. The label must
    // exist, so call this after the page has opened.
    ManageStorageScreenState *state()
    {
        return qobject_cast<ManageStorageScreenState *>(
            qmlContext(window->find("Total media size"))->objectForName(u"storage"_s));
    }

    void open()
    {
        rootNavigator->push(u"ManageStorageScreen"_s);
        QTRY_VERIFY(window->find("Total media size"));
        QVERIFY(window->click("Images")); // does nothing, once the page is at rest
        QVERIFY(!state()->selectionMode());
        state()->useFiles(files);
    }

    QPoint placeOf(const QString &text) { return window->find(text)->mapToScene({5, 5}).toPoint(); }
    void rightClick(const QString &text) { QTest::mouseClick(&*window, Qt::RightButton, {}, placeOf(text)); }

    QString sizes()
    {
        QStringList sizes;
        for (const StorageItem *item : state()->findChildren<StorageItem *>())
            sizes += item->size();
        return sizes.join(", ") + " = " + state()->totalSize();
    }

    // The page and its question both have a button called Clear. Waiting for the question in
    // between keeps the second click off the first button. True means that the question was
    // answered, not that the files are gone: callers wait for the message.
    [[nodiscard]] bool clear()
    {
        return window->click("Clear") && QTest::qWaitFor([&] { return window->find("Clear selected?"); }) &&
               window->click("Clear");
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        QDir(Directories::mainMediaDir()).removeRecursively();
        window.emplace(QSize(400, 720));
        rootNavigator->replaceAll(u"NodataPage"_s);
    }

    void cleanup()
    {
        window.reset();
        messages->nextSnackBar();
    }

    // The unit is chosen before rounding: 1048575 is one byte short of a megabyte, so it stays in
    // KB, and 1023.999 is written as 1024.0 KB. Negative sizes become 0 B, and thousands of
    // gigabytes stay in GB.
    void writesSizes()
    {
        const std::pair<qint64, QString> cases[] = {{-1, "0 B"},
                                                    {0, "0 B"},
                                                    {1023, "1023 B"},
                                                    {1024, "1.0 KB"},
                                                    {1536, "1.5 KB"},
                                                    {1048575, "1024.0 KB"},
                                                    {1048576, "1.0 MB"},
                                                    {1073741823, "1024.0 MB"},
                                                    {1073741824, "1.00 GB"},
                                                    {5'000'000'000'000, "4656.61 GB"}};
        for (const auto &[bytes, text] : cases)
            QCOMPARE(StorageItem::fmt(bytes), text);
    }

    void countsAndClearsEachFileOnceAndFollowsNoLink()
    {
        write("Images/.hidden", 1);
        write("Images/Sent/a.jpg", 20);
        write("Images/.Thumbnails/deep/a.jpg", 300);
        write("Videos/a.mp4", 5);
        write("Audio/a.ogg", 7);
        write("outside/Sent/own.jpg", 4000);
        QVERIFY(QFile::link(path("outside/Sent/own.jpg"), path("Images/link.jpg")));
        QVERIFY(QFile::link(path("outside"), path("Videos/Sent")));
        QVERIFY(QFile::link(path("outside"), path("Documents")));
        open();
        // Images holds 1 + 20 + 300 = 321 bytes, hidden files and subfolders included. The 4000
        // bytes behind the links are in no figure.
        QCOMPARE(sizes(), "321 B, 5 B, 7 B, 0 B = 333 B");

        rightClick("Documents");
        QVERIFY(window->click("Videos") && window->click("Images") && window->click("Clear"));
        // The names stand in the order of the page, although they were chosen the other way round.
        QTRY_VERIFY(window->find("Images, Videos, Documents will be removed from this device.\n\n"
                                 "Your messages and account will not be affected."));
        QVERIFY(window->click("Cancel"));
        QTRY_VERIFY(!window->find("Clear selected?"));
        QVERIFY(exists("Videos/a.mp4") && window->find("3 items selected") && window->find("326 B"));

        QVERIFY(clear());
        QTRY_COMPARE(messages->snackBar().text, cleared);
        QCOMPARE(sizes(), "0 B, 0 B, 7 B, 0 B = 7 B");
        QVERIFY(!state()->selectionMode() && !exists("Images/.hidden") && !exists("Images/Sent/a.jpg"));
        // Clearing takes files but leaves folders and links. exists() follows a link, so link.jpg
        // passes only while its target is there too.
        for (const char *kept : {"Images/Sent", "Images/.Thumbnails/deep", "Images/link.jpg", "Videos/Sent",
                                 "Documents", "outside/Sent/own.jpg"})
            QVERIFY2(exists(kept), kept);
    }

    void saysWhatRemains_data()
    {
        QTest::addColumn<QStringList>("remaining");
        QTest::addColumn<QString>("message");
        QTest::addColumn<QString>("total");
        QTest::newRow("one") << QStringList{"Audio/stuck.ogg"} << "1 file could not be removed"
                             << "10 B";
        QTest::newRow("two") << QStringList{"Audio/stuck.ogg", "Images/Sent/stuck.jpg"}
                             << "2 files could not be removed"
                             << "20 B";
        // The total is 0 B although 10 bytes remain, because a folder that is not listed
        // completely counts as nothing.
        QTest::newRow("unlisted") << QStringList{"Audio/closed/a.ogg"}
                                  << "A folder could not be read: its files were not removed"
                                  << "0 B";
    }

    void saysWhatRemains()
    {
        QFETCH(QStringList, remaining);
        for (const QString &name : remaining + QStringList{"Audio/a.ogg", "Audio/z.ogg"})
            write(name, 10);
        open();
        // What remains is told once, as a toast, and the snack bar that reports success has to
        // stay empty.
        const QSignalSpy said(messages.operator->(), &Messages::toast);
        rightClick("Audio");
        QVERIFY(window->click("Select all") && clear());
        QTRY_COMPARE(said.size(), 1);
        QTEST(said[0][0].toString(), "message");
        QTEST(state()->totalSize(), "total");
        QVERIFY(messages->snackBar().text.isEmpty() && !exists("Audio/a.ogg") && !exists("Audio/z.ogg"));
    }

    void aFolderThatIsNotListedCompletelyCountsNothing()
    {
        write("Audio/a.ogg", 10);
        QCOMPARE(files->folderSize(path("Audio")), 10);
        write("Audio/closed/a.ogg", 10);
        QCOMPARE(files->folderSize(path("Audio")), 0);
    }

    void isChosenByMouseAndKeys()
    {
        open();
        QCOMPARE(sizes(), "0 B, 0 B, 0 B, 0 B = 0 B");
        QTest::mousePress(&*window, Qt::LeftButton, {}, placeOf("Videos"));
        QTRY_VERIFY(window->find("1 selected") && window->find("1 item selected"));
        QTest::mouseRelease(&*window, Qt::LeftButton, {}, placeOf("Videos"));
        rightClick("Audio");
        QCOMPARE(state()->selectedCount(), 1);
        QVERIFY(window->click("Select all") && window->click("Deselect all"));
        QVERIFY(!state()->selectionMode());

        QVERIFY(window->click("Videos"));
        // Held, Space chooses the row once; pressed again, it takes the choice back, which ends
        // the selection.
        window->hold(Qt::Key_Space);
        QCOMPARE(state()->selectedCount(), 1);
        window->press(Qt::Key_Space);
        QVERIFY(!state()->selectionMode());
        window->press(Qt::Key_Space);
        window->press(Qt::Key_Tab);
        window->press(Qt::Key_Space);
        QCOMPARE(state()->selectedCount(), 2);
        window->press(Qt::Key_Escape);
        QVERIFY(rootNavigator->holds(u"ManageStorageScreen"_s) && !state()->selectionMode());
        window->press(Qt::Key_Escape);
        QVERIFY(!rootNavigator->holds(u"ManageStorageScreen"_s));
    }

    void aPassKeepsToItsChoiceAndOutlivesThePage()
    {
        write("Images/a.jpg", 1);
        write("Audio/a.ogg", 1);
        open();
        {
            // With the only permit taken, the pass stands still at its first file. The releaser
            // gives it back at the end of the block, also when a failed check returns early;
            // otherwise the worker would wait for ever.
            files->mayDelete.acquire();
            const QSemaphoreReleaser slowDisk(files->mayDelete);
            rightClick("Images");
            QVERIFY(clear());
            QTRY_VERIFY(window->find("Clearing...") && !window->find("Clear selected?"));
            QVERIFY(!window->find("Clearing...")->isEnabled() && window->click("Audio"));
            const QPointer gone = state();
            rootNavigator->pop();
            QTRY_VERIFY(!gone);
        }
        // The pass goes on without its page. The empty snack bar proves something only after the
        // pool is idle and the posted events are handled.
        QThreadPool::globalInstance()->waitForDone();
        QCoreApplication::processEvents();
        QVERIFY(!exists("Images/a.jpg") && exists("Audio/a.ogg") && messages->snackBar().text.isEmpty());
    }
};

QUORVAN_TEST(StorageTest)
#include "tst_storage.moc"

/*
 * Tests the spooler and the print dialog against a CUPS server that the surrounding script
 * provides. The environment names the server and the file in which a printed job turns up;
 * takePrinted() waits for that file and removes it, so each job has to be taken before the next is
 * checked. The dialog tests need widgets and play the user with a timer or with key clicks.
 */
#include "platform/qt/printing/loaded_print_dialog.h"
#include "platform/qt/printing/tests/jobs.h"
#include "platform/qt/printing/watched_spooler.h"
#include <QDialog>
#include <QLocalServer>
#include <QPagedPaintDevice>
#include <QPainter>
#include <QTemporaryDir>
#include <QTest>
#include <QTimer>
#include <QWindow>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;
using enum PrintOutcome;

// Runs under spooling/tests/with_cups.
class InstalledPrintersTest : public QObject {
    Q_OBJECT

    const QByteArray server = qgetenv("CUPS_SERVER");
    QFile printed{qEnvironmentVariable("PRINTED_JOB")};

    QByteArray takePrinted()
    {
        // The file can't be opened before a job has come. After a minute without one the result is
        // empty, which no comparison here accepts.
        if (!QTest::qWaitFor([&] { return printed.open(QFile::ReadOnly); }, 60'000)) return {};
        const QByteArray bytes = printed.readAll();
        printed.remove();
        return bytes;
    }

private Q_SLOTS:
    void initTestCase() { QVERIFY2(!printed.fileName().isEmpty(), "never with the machine's own printers"); }
    // Runs after each test, because one of them points the variable elsewhere.
    void cleanup() { qputenv("CUPS_SERVER", server); }

    void listsTheQueues()
    {
        WatchedSpooler spooler;
        QCOMPARE(QCoro::waitFor(spooler.installedPrinters()), (QStringList{u"Closed"_s, u"Counter"_s}));
    }

    void aJobArrivesByteForByte()
    {
        WatchedSpooler spooler;
        // One job fits into the system's buffers, the other has to be sent in parts.
        for (const QByteArray &bytes : {someBytes(2000), someBytes(largeJob)}) {
            QCOMPARE(QCoro::waitFor(spooler.printRaw(u"Counter"_s, bytes)), HandedOver);
            QVERIFY(takePrinted() == bytes);
        }
    }

    void aRefusedJobWasNotSent()
    {
        WatchedSpooler spooler;
        // A queue that takes no jobs, one that doesn't exist, a name that would lead to Counter if
        // it were used as a path, and no name.
        for (const QString &printer : {u"Closed"_s, u"Gone"_s, u"../printers/Counter"_s, QString()})
            for (const QByteArray &bytes : {someBytes(2000), someBytes(largeJob)})
                QCOMPARE(QCoro::waitFor(spooler.printRaw(printer, bytes)), NotSent);
    }

    void aServerThatIsGoneOrStandsStillHoldsNobodyUp()
    {
        const QTemporaryDir folder;
        // Nobody listens on this socket yet, so connecting fails and the job is surely not sent.
        qputenv("CUPS_SERVER", folder.filePath(u"socket"_s).toUtf8());
        WatchedSpooler spooler;
        QVERIFY(QCoro::waitFor(spooler.installedPrinters()).isEmpty());
        QCOMPARE(QCoro::waitFor(spooler.printRaw(u"Counter"_s, "bill")), NotSent);

        // Now connections succeed, but no answer ever comes. Part of the job may have left, hence
        // BrokeOff and not NotSent.
        QLocalServer silent;
        QVERIFY(silent.listen(folder.filePath(u"socket"_s)));
        spooler.patience = 2s;
        // Started before the job and awaited after it, so both stand still at the same time and
        // each must give up by itself.
        auto listing = spooler.installedPrinters();
        QCOMPARE(QCoro::waitFor(spooler.printRaw(u"Counter"_s, someBytes(largeJob))), BrokeOff);
        QVERIFY(QCoro::waitFor(std::move(listing)).isEmpty());
    }

    void theDialogPrintsOnlyWhenConfirmed()
    {
        QWindow window;
        LoadedPrintDialog dialog(window);
        bool confirms = false, paints = true;
        QTimer user;
        // Plays the user: every 20 ms it answers the modal dialog, if one is open, as confirms
        // says at that moment.
        user.callOnTimeout([&] {
            if (auto *shown = qobject_cast<QDialog *>(QApplication::activeModalWidget()))
                confirms ? shown->accept() : shown->reject();
        });
        user.start(20ms);
        int painted = 0;
        const auto print = [&] {
            return QCoro::waitFor(dialog.print(
                u"Invoice"_s, QPageSize(QPageSize::A5),
                [&](QPagedPaintDevice &pages) {
                    ++painted;
                    if (paints) QPainter(&pages).drawText(500, 500, u"Total"_s);
                    return paints;
                },
                true));
        };
        // A rejected dialog gives no outcome, and the painter must not have run.
        QVERIFY(!print());
        QCOMPARE(painted, 0);

        confirms = true;
        QVERIFY(print() == HandedOver);
        QVERIFY(takePrinted().startsWith("%PDF"));

        // The dialog is accepted again, but the painter reports failure.
        paints = false;
        QVERIFY(print() == BrokeOff);
    }

    void aDialogThatComesByItselfMakesWayForTyping_data()
    {
        QTest::addColumn<QList<Qt::Key>>("keys");
        QTest::addColumn<bool>("isAskedFor");
        QTest::addColumn<bool>("makesWay");
        QTest::newRow("a capital letter") << QList{Qt::Key_Shift, Qt::Key_P} << false << true;
        QTest::newRow("the next sale") << QList{Qt::Key_F2} << false << true;
        // Tab shows that the user is at work in the dialog, so the letter after it must not close
        // it.
        QTest::newRow("behind a look") << QList{Qt::Key_Tab, Qt::Key_P} << false << false;
        QTest::newRow("the user has asked for it") << QList{Qt::Key_P} << true << false;
    }
    void aDialogThatComesByItselfMakesWayForTyping()
    {
        struct Page : QWindow {
            // Presses are noted as positive and releases as negative numbers, in the order of
            // their coming.
            void keyPressEvent(QKeyEvent *key) override { keys += key->key(); }
            void keyReleaseEvent(QKeyEvent *key) override { keys += -key->key(); }
            QList<int> keys;
        } page;
        page.show();
        QFETCH(QList<Qt::Key>, keys);
        QFETCH(bool, isAskedFor);
        QFETCH(bool, makesWay);
        LoadedPrintDialog dialog(page);
        // The painter may be empty, as the dialog is never accepted here.
        auto outcome = dialog.print(u"Invoice"_s, QPageSize(QPageSize::A5), {}, isAskedFor);
        QTRY_VERIFY(QApplication::activeModalWidget());
        // The dialog may be deleted when it makes way, and the pointer is then null.
        const QPointer shown = qobject_cast<QDialog *>(QApplication::activeModalWidget());
        for (Qt::Key key : keys)
            QTest::keyClick(shown->windowHandle(), key);
        QCOMPARE(!shown || shown->isHidden(), makesWay);
        // Else print() would wait for an answer for ever.
        if (!makesWay) shown->reject();
        QCOMPARE(QCoro::waitFor(std::move(outcome)), makesWay ? std::optional(MadeWay) : std::nullopt);
        page.requestActivate();
        const int typed = keys.last();
        // The page gets the last key as if it had been typed there: P, which is 80, gives 80 and
        // -80. The Shift before it isn't passed on.
        QTRY_COMPARE(page.keys, makesWay ? QList({typed, -typed}) : QList<int>());
    }
};

QTEST_MAIN(InstalledPrintersTest)
#include "tst_installed_printers.moc"

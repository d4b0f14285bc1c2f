#include "shell/running_program.h"
#include "testing/testing.h"
#include <QDir>
#include <QSignalSpy>
#include <QTemporaryDir>
#include <sys/wait.h>
#include <unistd.h>

using namespace Qt::StringLiterals;

class RunningProgramTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void aSecondStartHandsOverAndEnds()
    {
        const QTemporaryDir folder;
        RunningProgram first(folder.path(), u"1.2.0"_s);
        QVERIFY(await(first.start({})));
        const QSignalSpy again(&first, &RunningProgram::startedAgain);

        RunningProgram second(folder.path(), u"1.2.0"_s);
        const QStringList arguments{u"quorvan://chat?phone=1"_s, u"हिन्दी \n\""_s};
        QVERIFY(!await(second.start(arguments)));
        QCOMPARE(again.size(), 1);
        QCOMPARE(again.first().first().toStringList(), arguments);

        const QTemporaryDir other;
        RunningProgram elsewhere(other.path(), u"1.2.0"_s);
        QVERIFY(await(elsewhere.start({})));
    }

    void aNewerVersionTakesItsPlace_data()
    {
        QTest::addColumn<QString>("version");
        QTest::addColumn<bool>("agrees");
        QTest::addColumn<bool>("opens");
        QTest::addColumn<bool>("showsTheFirst");
        QTest::newRow("newer") << u"1.10.0"_s << true << true << false;
        QTest::newRow("newer, but not now") << u"1.10.0"_s << false << false << true;
        QTest::newRow("older") << u"1.1.9"_s << true << false << true;
    }

    void aNewerVersionTakesItsPlace()
    {
        QFETCH(QString, version);
        QFETCH(bool, agrees);
        const QTemporaryDir folder;
        auto first = std::make_unique<RunningProgram>(folder.path(), u"1.2.0"_s);
        QVERIFY(await(first->start({})));
        QStringList handedOver;
        connect(first.get(), &RunningProgram::startedAgain, this,
                [&handedOver](const QStringList &arguments) { handedOver = arguments; });
        first->giveWay = [&](QObject *) -> QCoro::Task<bool> {
            if (agrees) QTimer::singleShot(200, this, [&first] { first.reset(); });
            co_return agrees;
        };
        RunningProgram second(folder.path(), version);
        const QStringList link{u"quorvan://chat?phone=9876543210"_s};
        QTEST(await(second.start(link)), "opens");
        QTEST(handedOver == link, "showsTheFirst");
    }

    void afterTheEndTheNextOneStarts()
    {
        const QTemporaryDir folder;
        for (int run = 0; run < 2; ++run) {
            RunningProgram program(folder.path(), u"1.2.0"_s);
            QVERIFY(await(program.start({})));
        }
    }

    // Lock and socket stay behind when a program crashes.
    void aCrashedProgramDoesNotBlockTheNext_data()
    {
        QTest::addColumn<QByteArray>("lock"); // null: as it was left
        QTest::newRow("crash") << QByteArray();
        QTest::newRow("power cut") << QByteArray("");
        QTest::newRow("computer renamed since") << QByteArray("1\nquorvan\nold-name\n");
    }

    void aCrashedProgramDoesNotBlockTheNext()
    {
        QFETCH(QByteArray, lock);
        const QTemporaryDir folder;
        const pid_t crashed = fork();
        if (!crashed) {
            RunningProgram program(folder.path(), u"1.2.0"_s);
            program.start({});
            _exit(0);
        }
        waitpid(crashed, nullptr, 0);
        const QStringList left = QDir(folder.path()).entryList(QDir::Files);
        QCOMPARE(left.size(), 1);
        if (!lock.isNull()) {
            QFile file(folder.filePath(left.first()));
            QVERIFY(file.open(QIODevice::WriteOnly));
            file.write(lock);
        }

        RunningProgram next(folder.path(), u"1.2.0"_s);
        QVERIFY(await(next.start({})));
        RunningProgram second(folder.path(), u"1.2.0"_s);
        QVERIFY(!await(second.start({})));
    }
};

QUORVAN_TEST(RunningProgramTest)
#include "tst_running_program.moc"

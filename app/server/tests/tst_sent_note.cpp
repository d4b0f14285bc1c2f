#include "core/clock.h"
#include "core/storage/data_folder.h"
#include "dialogs/messages.h"
#include "server/sent_note.h"
#include "server/session.h"
#include "testing/full_disk.h"
#include "testing/testing.h"
#include <QDir>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

// Of a run that was killed, or a session that has ended by itself.
static void leaveNote(const QJsonObject &content)
{
    const SentNote::Ref note = await(SentNote::write(u"bill"_s, 1, content));
    endSession(u"refused"_s);
}

static bool signInAs(const QString &user)
{
    return Session::begin({.token = u"token"_s, .userId = user});
}

static QDir notes()
{
    return QDir(DataFolder::path() + u"/sent"_s);
}

class SentNoteTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void init() { QVERIFY(signInAs(u"7"_s)); }
    void cleanup()
    {
        endSession();
        QTRY_COMPARE(notes().entryList(QDir::Files).size(), 0);
    }

    void itLiesOnTheDiskWhileItIsHeld()
    {
        SentNote::Ref note = await(SentNote::write(u"bill"_s, 1, {{u"total"_s, 145}}));
        const QFileInfoList files = notes().entryInfoList(QDir::Files);
        QCOMPARE(files.size(), 1);
        QVERIFY(!(files[0].permissions() & (QFile::ReadGroup | QFile::ReadOther)));
        QVERIFY(SentNote::left(u"bill"_s, 1).isEmpty()); // somebody knows of it
        note.reset();
        QVERIFY(SentNote::left(u"bill"_s, 1).isEmpty());
        QTRY_COMPARE(notes().entryList(QDir::Files).size(), 0);
    }

    void itStaysUntilTheAnswerHasBeenSeen_data()
    {
        QTest::addColumn<bool>("quits");
        QTest::newRow("after a glance") << false;
        QTest::newRow("as the program ends") << true;
    }
    void itStaysUntilTheAnswerHasBeenSeen()
    {
        QFETCH(bool, quits);
        Clock::stopAt(Clock::now());
        SentNote::holdForAGlance(await(SentNote::write(u"bill"_s, 1, {})));
        SentNote::Ref next = await(SentNote::write(u"bill"_s, 1, {})); // behind whatever the disk had to do
        QCOMPARE(notes().entryList(QDir::Files).size(), 2);
        next.reset();
        quits ? void(QMetaObject::invokeMethod(qApp, "aboutToQuit")) : Clock::stopAt(Clock::now() + 2000);
        QTRY_COMPARE(notes().entryList(QDir::Files).size(), 0);
        Clock::run();
    }

    void aSessionThatEndsByItselfLeavesIt()
    {
        leaveNote({{u"total"_s, 1}});
        QVERIFY(signInAs(u"7"_s));
        leaveNote({{u"total"_s, 2}});
        QVERIFY(signInAs(u"7"_s));

        QVERIFY(SentNote::left(u"payment"_s, 1).isEmpty() && SentNote::left(u"bill"_s, 2).isEmpty());
        const QList<SentNote::Ref> left = SentNote::left(u"bill"_s, 1);
        QCOMPARE(left.size(), 2);
        QCOMPARE(left[0]->content(), (QJsonObject{{u"total"_s, 1}}));
        QVERIFY(left[0]->sentAt().secsTo(QDateTime::currentDateTime()) < 60);
        QVERIFY(SentNote::left(u"bill"_s, 1).isEmpty());
    }

    void itIsLeftAsItWasChangedLast()
    {
        const SentNote::Ref note = SentNote::begin(u"bill"_s, 1, {{u"isHeldBack"_s, true}});
        note->store(); // nobody waits for it
        await(note->change({{u"isHeldBack"_s, false}}));
        endSession(u"refused"_s);
        QVERIFY(signInAs(u"7"_s));
        const QList<SentNote::Ref> left = SentNote::left(u"bill"_s, 1);
        QCOMPARE(left.size(), 1);
        QCOMPARE(left[0]->content(), (QJsonObject{{u"isHeldBack"_s, false}}));
    }

    void neitherTheOwnLogoutNorAnotherAccountLeavesIt_data()
    {
        QTest::addColumn<bool>("logsOut");
        QTest::newRow("logout") << true;
        QTest::newRow("another account") << false;
    }

    void neitherTheOwnLogoutNorAnotherAccountLeavesIt()
    {
        QFETCH(bool, logsOut);
        leaveNote({});
        if (logsOut) endSession();
        QVERIFY(signInAs(logsOut ? u"7"_s : u"8"_s));
        QTRY_COMPARE(notes().entryList(QDir::Files).size(), 0);
    }

    void aNoteThatIsNotWholeIsNone()
    {
        leaveNote({});
        QFile file(notes().entryInfoList(QDir::Files)[0].filePath());
        QVERIFY(file.resize(10));
        QVERIFY(signInAs(u"7"_s));
        QVERIFY(SentNote::left(u"bill"_s, 1).isEmpty());
        QTRY_COMPARE(notes().entryList(QDir::Files).size(), 0);
    }

    void withoutADiskItIsHeldInMemory()
    {
        QVERIFY(notes().removeRecursively());
        QFile inItsPlace(notes().path());
        QVERIFY(inItsPlace.open(QFile::WriteOnly));
        const SentNote::Ref note = await(SentNote::write(u"bill"_s, 1, {{u"total"_s, 1}}));
        QCOMPARE(note->content(), (QJsonObject{{u"total"_s, 1}}));
        QVERIFY(inItsPlace.remove() && QDir().mkpath(notes().path()));
    }

    void aFullDiskIsToldOfAndKeepsNoPartOfIt()
    {
        const QSignalSpy toasts(messages.operator->(), &Messages::toast);
        const FullDisk full;
        const SentNote::Ref note = await(SentNote::write(u"bill"_s, 1, {{u"total"_s, 1}}));
        QCOMPARE(toasts.size(), 1);
        QVERIFY(toasts[0][0].toString().startsWith(u"Nothing can be written to this computer's disk."));
        QCOMPARE(toasts[0][1].value<Messages::Kind>(), Messages::Warning);
        QCOMPARE(notes().entryList(QDir::Files).size(), 0);
    }
};

QUORVAN_TEST(SentNoteTest)
#include "tst_sent_note.moc"

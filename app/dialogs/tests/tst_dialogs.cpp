#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class DialogsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void aLoaderClosesOnlyItself()
    {
        const Loading first = dialogs::showLoading();
        {
            const Loading second = dialogs::showPelloraLoading();
            QCOMPARE(openDialogs->waitingCaption(), u"Setting up your Invoice"_s);
            first.close();
            first.close();
            QVERIFY(openDialogs->waiting());
        }
        QVERIFY(!openDialogs->waiting());
        first.close();
        QVERIFY(!openDialogs->waiting());
    }

    void copiesAreOneLoader()
    {
        Loading kept;
        {
            const Loading made = dialogs::showLoading();
            kept = made;
        }
        QVERIFY(openDialogs->waiting());
        kept.close();
        QVERIFY(!openDialogs->waiting());
    }

    void snackBarsTakeTurns()
    {
        const auto text = [] { return messages->snackBar().text; };
        utils::showSnackBar({}); // is not shown
        utils::showSnackBar(u"one"_s);
        utils::handleApiError(u"two"_s);
        QCOMPARE(text(), u"one"_s);
        Util::showSnackBar(u"now"_s);
        QCOMPARE(text(), u"now"_s);
        QCOMPARE(messages->snackBar().duration, 4000);
        messages->nextSnackBar();
        QCOMPARE(text(), u"two"_s);
        QCOMPARE(messages->snackBar().colour, u"#FF0000"_s);
        messages->nextSnackBar();
        QCOMPARE(messages->snackBar().duration, 0);
    }

    void unknownSheetAnswersNothing()
    {
        QTest::ignoreMessage(QtWarningMsg, "no such page: \"Nowhere\"");
        QVERIFY(!await(dialogs::childPopup(u"Nowhere"_s)).isValid());
    }
};

QUORVAN_TEST(DialogsTest)
#include "tst_dialogs.moc"

#include "business/tests/fresh_shop.h"
#include "core/pages/pages.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "onboarding/support/support.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static const QString ticketPath = u"support/ticket"_s, topicsPath = u"support/topics"_s;

class SupportTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    // Made in init() once the shop is open, and dropped in cleanup() after the session has ended.
    std::optional<TestWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    void open()
    {
        dialogs::childbottomsheet(u"SupportTicket"_s);
        QTRY_VERIFY(shows("Support Ticket") && !support->topics()->loading());
    }
    void write(const QString &description)
    {
        click("Select subject");
        click("Billing and GST");
        // An entry of the open list; once it is gone the list has closed and the click on the
        // description can't land on it.
        QTRY_VERIFY(!shows("Something else"));
        click("Description");
        m_window->type(description);
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        QVERIFY(openFreshShop(m_server, 3));
        // The subjects outlive a window. Left over from the test before, they would not be asked
        // for again, and the tests that delay or fail them would have nothing to act on.
        support->topics()->clear();
        m_window.emplace();
    }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void aRefusedTicketSaysWhyAndStays()
    {
        open();
        click("Submit");
        QTRY_VERIFY(shows("Please select subject") && shows("Please enter description"));
        write(" ");
        m_window->press(Qt::Key_Return);
        // A blank and a line break don't count as a description, while choosing a subject has
        // already removed the other error.
        QVERIFY(!shows("Please select subject") && shows("Please enter description"));
        m_window->type("Still waiting");

        const QJsonObject refusal{{"success", false}, {"message", "Too many tickets today"}};
        // A refusal may come with status 200, so success in the body decides, and the server's own
        // words are shown. The failure holds for one request: the third Submit gets through
        // without its being lifted.
        m_server.control("fail", {{"path", ticketPath}, {"status", 200}, {"body", refusal}});
        click("Submit");
        QTRY_COMPARE(messages->snackBar().text, "Too many tickets today");
        messages->nextSnackBar();
        // After a gateway timeout nobody knows whether the ticket was stored, so the text offers
        // another try and doesn't speak of a failure.
        m_server.control("fail", {{"path", ticketPath}, {"status", 504}});
        click("Submit");
        QTRY_COMPARE(messages->snackBar().text, "Your message may have arrived. You can send it again.");
        messages->nextSnackBar();
        // Going back must not cost the user the form: the next Submit still sends the text typed
        // above.
        m_window->press(Qt::Key_Left, Qt::AltModifier);

        click("Submit");
        QTRY_VERIFY(!shows("Support Ticket"));
        QCOMPARE(messages->snackBar().text, "Ticket submitted successfully");
        // The description arrives untrimmed, with the blank and the line break from before, and
        // the numbers are sent as strings.
        const QJsonObject sent{{"description", " \nStill waiting"},
                               {"subject", "Billing and GST"},
                               {"business_id", "3"},
                               {"topic", "2"}};
        QCOMPARE(m_server.control("requests").toArray().last()[u"fields"].toObject(), sent);
    }

    void aLateAnswerLeavesTheNextTicketAlone()
    {
        m_server.control("delay", {{"path", ticketPath}, {"ms", 60'000}});
        open();
        write("First");
        click("Submit");
        QTRY_COMPARE(m_server.requests(ticketPath), 1);
        // A second Return while the first ticket is on its way must not send another; the request
        // count at the end proves it.
        m_window->press(Qt::Key_Return); // the keyboard is still on the button
        click("Close");
        QTRY_VERIFY(!shows("Support Ticket"));

        open();
        QVERIFY(!shows("First"));
        write("Second");
        // This lets the held answer out while the second ticket is being written. It may end the
        // sending, but must neither close the sheet nor empty it.
        m_server.control("delay", {{"path", ticketPath}, {"ms", 0}});
        QTRY_VERIFY(!support->isTicketSending());
        QVERIFY(shows("Second") && Pages::anyHoldsUnsavedInput());
        QCOMPARE(m_server.requests(ticketPath), 1);
        // The sheet was opened twice, but the subjects were fetched once and kept.
        QCOMPARE(m_server.requests(topicsPath), 1);
    }

    void subjectsThatAreSlowOpenNoEmptyList()
    {
        m_server.control("delay", {{"path", topicsPath}, {"ms", 60'000}});
        dialogs::childbottomsheet(u"SupportTicket"_s);
        QTRY_VERIFY(m_window->activeFocusItem()->property("isLoading").toBool());
        const QQuickItem *subject = m_window->activeFocusItem();
        // Down would open the list, but there is nothing in it yet. When the subjects have come,
        // write() uses the same field as usual.
        m_window->press(Qt::Key_Down);
        QVERIFY(!subject->property("isOpen").toBool());
        m_server.control("delay", {{"path", topicsPath}, {"ms", 0}});
        write("Help");
    }

    void subjectsThatDidNotComeCanBeAskedForAgain()
    {
        m_server.control("fail", {{"path", topicsPath}, {"status", 502}});
        // open() waits only for loading to end, which a failure does as well, so it also serves
        // here.
        open();
        click("Retry");
        QTRY_VERIFY(!shows("The subjects could not be loaded"));
        write("Help");
    }
};

QUORVAN_TEST(SupportTest)
#include "tst_support.moc"

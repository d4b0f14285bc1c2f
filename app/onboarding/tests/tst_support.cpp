#include "dialogs/messages.h"
#include "onboarding/support.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class SupportTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void aRefusedTicketSaysWhyAndStays()
    {
        StandInServer server;
        QVERIFY(signIn());

        QVERIFY(await(support->SupportTopicList()));
        const Topic topic = support->topics()->rows().value(0);
        QVERIFY(!topic.subject.isEmpty());
        support->subjectController = topic.subject;
        support->descriptionController = u"The shop is still under review"_s;
        const QSignalSpy sent(&appContainer.read(support), &Support::sent);

        const QJsonObject refusal{{u"success"_s, false}, {u"message"_s, u"Too many tickets today"_s}};
        server.control(
            u"fail"_s,
            {{u"path"_s, u"support/ticket"_s}, {u"status"_s, 200}, {u"times"_s, 1}, {u"body"_s, refusal}});
        QVERIFY(!await(support->SupportTicket(u"3"_s, QString::number(topic.id))));
        QCOMPARE(messages->snackBar().text, u"Too many tickets today"_s);
        QCOMPARE(support->descriptionController, u"The shop is still under review"_s);
        QCOMPARE(sent.size(), 0);

        QVERIFY(await(support->SupportTicket(u"3"_s, QString::number(topic.id))));
        QCOMPARE(messages->snackBar().text, u"Ticket submitted successfully"_s);
        QCOMPARE(sent.size(), 1);
        endSession();
        QVERIFY(support->descriptionController.isEmpty());
    }
};

QUORVAN_TEST(SupportTest)
#include "tst_support.moc"

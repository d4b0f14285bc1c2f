#include "business/common_provider.h"
#include "business/tests/fresh_shop.h"
#include "dialogs/messages.h"
#include "testing/stand_in_server.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class UpiIdsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

    static UpiIds *upiIds() { return tillSettings->upiIds(); }

    QList<QJsonObject> sent(const QString &method)
    {
        QList<QJsonObject> fields;
        for (const QJsonObject &request : m_server.received(u"upi_ids"_s))
            if (request[u"method"] == method) fields += request[u"fields"].toObject();
        return fields;
    }

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, 1));
        QVERIFY(await(upiIds()->UPIList()));
    }

    void addsOnlyAValidIdTrimmedAndOnce()
    {
        QVERIFY(!await(upiIds()->UPIAdd(u"a b@upi"_s)));
        QVERIFY(messages->snackBar().text.startsWith(u"Please enter a valid UPI ID"));

        auto first = upiIds()->UPIAdd(u" asha@upi "_s);
        QVERIFY(upiIds()->upiSaving());
        QVERIFY(!await(upiIds()->UPIAdd(u"asha@upi"_s)));
        QVERIFY(await(first));
        QVERIFY(!upiIds()->upiSaving());
        QTRY_COMPARE(upiIds()->count(), 3);
        QCOMPARE(sent(u"POST"_s), (QList{QJsonObject{{"upi_id", "asha@upi"}, {"business_id", "1"}}}));
        QCOMPARE(sent(u"GET"_s).size(), 2);
    }

    void aRefusalIsTold()
    {
        QVERIFY(!await(upiIds()->UPIAdd(u"sharmakirana@okbank"_s)));
        QCOMPARE(messages->snackBar().text, u"This UPI id is already added"_s);
        QVERIFY(!upiIds()->upiSaving() && !upiIds()->loading());
    }

    void eachChangeReloadsOnceForTheBusiness()
    {
        QVERIFY(await(upiIds()->SetUPIDefault(2)));
        QTRY_VERIFY(upiIds()->find(2)->isDefault);
        QVERIFY(await(upiIds()->DeleteUPI(2)));
        QCOMPARE(messages->snackBar().text, u"UPI ID removed"_s);
        QTRY_COMPARE(upiIds()->count(), 1);
        QCOMPARE(sent(u"GET"_s), QList<QJsonObject>(3, QJsonObject{{"business_id", "1"}}));
    }

    void aChangeThatWasNotConfirmedShowsAllTheSame()
    {
        m_server.control(u"fail"_s, {{"path", "upi_ids/2"}, {"status", 0}});
        QVERIFY(!await(upiIds()->DeleteUPI(2)));
        QTRY_COMPARE(upiIds()->count(), 1);
    }

    void aFailedReloadIsToldAfterTheUnknownOutcome()
    {
        const QJsonObject said{{"message", "Not now"}};
        m_server.control(u"fail"_s, {{"path", "upi_ids*"}, {"status", 502}, {"body", said}, {"times", 2}});
        const QSignalSpy toasts(messages.operator->(), &Messages::toast);
        QVERIFY(!await(upiIds()->DeleteUPI(2)));
        QTRY_VERIFY(upiIds()->lastFailed());
        QVERIFY(toasts.value(0).value(0).toString().startsWith(u"No clear answer"));
        QCOMPARE(messages->snackBar().text, u"Not now"_s);
    }
};

QUORVAN_TEST(UpiIdsTest)
#include "tst_upi_ids.moc"

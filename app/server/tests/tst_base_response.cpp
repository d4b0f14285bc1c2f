#include "dialogs/messages.h"
#include "server/base_response.h"
#include "testing/testing.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

class BaseResponseTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void cleanup() { messages->nextSnackBar(); }

    void unwraps_data()
    {
        QTest::addColumn<QString>("told"); // nothing: the caller gets the envelope
        QTest::newRow(R"({"success": 1, "data": {"id": 3}})") << "";
        QTest::newRow(R"({"success": 0, "error": ["Too large", "Too late"]})") << "Too large";
        QTest::newRow(R"({"success": 0, "error": []})") << "Something went wrong! Please try again.";
        QTest::newRow("<html>") << "Something wrong at api side !";
    }

    void unwraps()
    {
        QFETCH(QString, told);
        const QJsonObject body = QJsonDocument::fromJson(QTest::currentDataTag()).object();
        const auto response = BaseResponse::unwrap(Reply(Reply::Answered, body));
        QCOMPARE(messages->snackBar().text, told);
        QCOMPARE(response.has_value(), told.isEmpty());
        if (response) QCOMPARE(response->toJson(), body);
    }

    void saysNothingOfWhatWasDropped()
    {
        QVERIFY(!BaseResponse::unwrap(Reply(Reply::Dropped, u""_s)));
        QCOMPARE(messages->snackBar().duration, 0);
    }
};

QUORVAN_TEST(BaseResponseTest)
#include "tst_base_response.moc"

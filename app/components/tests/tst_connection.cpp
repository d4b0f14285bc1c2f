#include "core/deployment.h"
#include "dialogs/messages.h"
#include "server/connection.h"
#include "testing/test_window.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

class ConnectionTest : public QObject {
    Q_OBJECT

    static void setOnline(bool online)
    {
        Deployment::use({{u"publicHostName"_s, online ? u"localhost"_s : u"no host"_s}});
    }

private Q_SLOTS:
    void anOperationWaitsForTheConnection()
    {
        TestWindow window;
        int runs = 0;
        const auto save = [&]() -> QCoro::Task<int> { co_return ++runs; };
        setOnline(true);
        QCOMPARE(await(Connection::callApiWithInternetCheck(save)), std::optional(1));

        setOnline(false);
        auto inVain = Connection::callApiWithInternetCheck(save);
        QTRY_VERIFY(window.find(u"Retry"_s));
        window.click(u"Retry"_s);
        QCOMPARE(await(std::move(inVain)), std::nullopt);
        QCOMPARE(messages->snackBar().text, u"Still no internet connection"_s);
        QCOMPARE(runs, 1);

        auto later = Connection::callApiWithInternetCheck(save);
        QTRY_VERIFY(window.find(u"Retry"_s));
        setOnline(true);
        window.click(u"Retry"_s);
        QCOMPARE(await(std::move(later)), std::optional(2));
    }
};

QUORVAN_TEST(ConnectionTest)
#include "tst_connection.moc"

#include "business/categories/business_categories.h"
#include "business/tests/fresh_shop.h"
#include "navigation/root_navigator.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

static const QString saving = u"bussiness/business_add"_s;
static const QString title = u"Select Categories"_s;

class ServiceCategoryTest : public QObject {
    Q_OBJECT

    void open()
    {
        rootNavigator->push(u"NodataPage"_s);
        rootNavigator->push(u"ServiceCategory"_s);
    }
    bool shows(const QString &text) const { return m_window->find(text); }
    void fail(const QString &path) { m_server.control(u"fail"_s, {{"path", path}, {"status", 503}}); }

    QJsonObject onServer()
    {
        const Reply reply =
            await(Api::formdatarequest(u"List"_s, HttpMethod::post, u"bussiness/my_bussinesses"_s));
        return reply.content()[u"data"][2].toObject();
    }

    StandInServer m_server;
    std::unique_ptr<TestWindow> m_window;

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, 3)); // a mobile shop without GST
        m_window = std::make_unique<TestWindow>(QSize(1280, 1200));
    }

    void cleanup()
    {
        endSession();
        rootNavigator->reset();
        m_window.reset();
    }

    void aSaveLeavesTheRestOfTheBusinessAsItWas()
    {
        open();
        QTRY_VERIFY(shows(u"Bakery"_s));
        const FormData atAnotherTill{
            {"id", 3},
            {"contact_details", R"([{"phone": "111", "label": "shop"}, {"phone": "222"}])"},
            {"sub_category", "21,14"},
            {"super_category", "4,3"}};
        QVERIFY(await(Api::formdatarequest(u"Save"_s, HttpMethod::post, saving, atAnotherTill)).succeeded());
        QJsonObject expected = onServer();

        m_window->type(u"repa"_s);
        m_window->hold(Qt::Key_Return);
        QTRY_VERIFY(shows(u"Mobile shop, Repairs"_s) && !shows(u"Bakery"_s));
        QVERIFY(m_window->click(u"Save"_s));
        QTRY_VERIFY(!shows(title));

        const QJsonObject stored = onServer();
        expected["sub_category"] = "21,42,14";
        expected["super_category"] = "4,6,3";
        for (const char *follows : {"category_mappings", "updatedAt"})
            expected[follows] = stored[follows];
        QCOMPARE(stored, expected);
        QCOMPARE(businessCategories->mappedTo(business->selectedBusiness()).size(), 3);
    }

    void failuresKeepTheTicks()
    {
        fail(u"bussiness/sub_child_category"_s);
        open();
        QTRY_VERIFY(shows(u"Retry"_s));
        QVERIFY(m_window->click(u"Retry"_s));
        QTRY_VERIFY(shows(u"Bakery"_s));
        QVERIFY(m_window->click(u"Bakery"_s));

        for (const QString &path : {u"bussiness/my_bussinesses"_s, saving}) {
            fail(path);
            QVERIFY(m_window->click(u"Save"_s));
            QTRY_VERIFY(messages->snackBar().duration);
            messages->nextSnackBar();
            QCOMPARE(m_server.requests(saving), path == saving ? 1 : 0);
            QVERIFY(shows(u"Mobile shop, Bakery"_s));
        }
    }
};

QUORVAN_TEST(ServiceCategoryTest)
#include "tst_service_category.moc"

#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "business/tests/fresh_shop.h"
#include "dialogs/messages.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"

using namespace Qt::StringLiterals;

class InvoiceSettingsTest : public QObject {
    Q_OBJECT

    static InvoiceSettingData read(const QJsonObject &json) { return *InvoiceSettingData::fromJson(json); }

private Q_SLOTS:
    void readsTerms_data()
    {
        QTest::addColumn<QJsonValue>("sent");
        QTest::addColumn<QStringList>("terms");
        // A null becomes an empty term and a number its text, so that the other terms keep their
        // places.
        QTest::newRow("a list") << QJsonValue(QJsonArray{"a", QJsonValue::Null, 3})
                                << QStringList{"a", "", "3"};
        QTest::newRow("a list in a text") << QJsonValue(R"(["a", "b"])") << QStringList{"a", "b"};
        // A text that is no JSON list is taken as one single term; a blank one, below, gives no
        // term.
        QTest::newRow("a plain text") << QJsonValue("No returns") << QStringList{"No returns"};
        QTest::newRow("a blank text") << QJsonValue(" ") << QStringList();
        QTest::newRow("a number") << QJsonValue(3) << QStringList();
    }

    void readsTerms()
    {
        QFETCH(QJsonValue, sent);
        QTEST(read({{"terms_conditions", sent}}).termsConditions, "terms");
    }

    void readsDetailsAndSwitches()
    {
        // The legal details come as a list inside a text: the 4 is no object and is left out, and
        // the value 12 becomes a text. For the switches 1 is on, while 2 and a missing field are
        // off. The counter is read in spite of its blanks.
        const InvoiceSettingData settings =
            read({{"other_legal_details", R"([{"label": "FSSAI", "value": 12}, 4])"},
                  {"show_shop_logo", 1},
                  {"show_mobile_number", 2},
                  {"sale_invoice_counter", " 12 "}});
        QCOMPARE(settings.otherLegalDetails.size(), 1);
        QCOMPARE(settings.otherLegalDetails[0].value, u"12"_s);
        QVERIFY(settings.showShopLogo && !settings.showMobileNumber && !settings.showCustomerDueBalance);
        QCOMPARE(settings.saleInvoiceCounter, 12);
        // What is written must be read back as the same settings, though the JSON itself may look
        // different.
        QVERIFY(read(settings.toJson()) == settings);
    }

    void belongToTheSelectedBusiness()
    {
        StandInServer server;
        QVERIFY(signIn());
        QVERIFY(await(business->MyBusineesList()));
        business->setSelectedBusiness(1);
        InvoiceSettings *settings = tillSettings->invoiceSettings();
        auto overtaken = settings->getinvoiceSettings();
        // Starts a newer load while the first is on its way. The first caller must not be told of
        // a failure, but gets true all the same.
        settings->refresh();
        QVERIFY(await(overtaken));
        QCOMPARE(settings->data().salePrefix, u"SKS-"_s);

        server.control(u"fail"_s, {{"path", "invoice-settings"}, {"status", 503}});
        QVERIFY(!await(settings->getinvoiceSettings()));
        QCOMPARE(messages->snackBar().text, u"Something went wrong! Please try again."_s);

        const QJsonObject refusal{{"success", false}, {"message", "Not now"}};
        // Answered with status 200, so only the success field tells that it failed, and the
        // server's own words are shown. It holds for nine requests, to cover the remaining loads
        // of this test.
        server.control(u"fail"_s,
                       {{"path", "invoice-settings"}, {"status", 200}, {"body", refusal}, {"times", 9}});
        QVERIFY(!await(settings->getinvoiceSettings()));
        QCOMPARE(messages->snackBar().text, u"Not now"_s);
        QCOMPARE(settings->data().salePrefix, u"SKS-"_s);
        // A second object that has loaded nothing itself. Settings of business 1 have come before,
        // though, so the refusal must be a failure here as well.
        InvoiceSettings ofForm; // which would save its initial values over them
        QVERIFY(!await(ofForm.getinvoiceSettings()));

        business->setSelectedBusiness(2);
        QVERIFY(
            await(settings->getinvoiceSettings())); // while none have come, that means that there are none
        // The same refusal is still in force, but for business 2 no settings have come yet: the
        // load succeeds and leaves the initial values.
        QVERIFY(settings->data() == InvoiceSettingData());
    }

    void onlyTheServersOwnRefusalMeansThatThereAreNone_data()
    {
        QTest::addColumn<int>("status");
        QTest::addColumn<QJsonValue>("body");
        QTest::addColumn<bool>("areNone");
        const QJsonObject refusal{{"success", false}, {"message", "Invoice settings not found"}};
        // There are none only if the status is 200 or 404, success is false and a message is
        // given. Each row below that expects false breaks one of these: another status, no
        // message, no success field, no JSON object or no answer.
        QTest::newRow("200") << 200 << QJsonValue(refusal) << true;
        QTest::newRow("404") << 404 << QJsonValue(refusal) << true;
        QTest::newRow("403") << 403 << QJsonValue(refusal) << false;
        QTest::newRow("500") << 500 << QJsonValue(refusal) << false;
        QTest::newRow("404 without words") << 404 << QJsonValue(QJsonObject{{"success", false}}) << false;
        QTest::newRow("a gateway's 404") << 404 << QJsonValue(QJsonObject{{"message", "no route"}}) << false;
        QTest::newRow("a page") << 404 << QJsonValue("<html>Not found</html>") << false;
        QTest::newRow("no answer") << 0 << QJsonValue() << false;
    }

    void onlyTheServersOwnRefusalMeansThatThereAreNone()
    {
        QFETCH(int, status);
        QFETCH(QJsonValue, body);
        QFETCH(bool, areNone);
        StandInServer server;
        QVERIFY(openFreshShop(server, 1));
        const std::pair<const char *, ListLoader *> both[] = {
            {"invoice-settings", tillSettings->invoiceSettings()},
            {"pos_settings", tillSettings->posSettings()}};
        for (const auto &[path, settings] : both) {
            server.control(u"fail"_s, {{"path", path}, {"status", status}, {"body", body}});
            QCOMPARE(await(settings->load()), areNone);
            QCOMPARE(settings->wasLoaded(), areNone);
            // The failure was for one request, so the next load must bring the real settings, even
            // after the answer that there are none.
            QVERIFY(await(settings->load()) && settings->model()->rowCount() > 0);
        }
    }

    void areSavedForTheBusinessTheyCameFrom()
    {
        StandInServer server;
        QVERIFY(openFreshShop(server, 1));
        InvoiceSettings *settings = tillSettings->invoiceSettings();
        QVERIFY(await(settings->getinvoiceSettings()));
        InvoiceSettingData edited = settings->data();
        edited.showShopLogo = false;
        edited.salePrefix = u" KS/ "_s;
        edited.termsConditions = {u"No returns"_s};
        edited.otherLegalDetails = {{.label = u"Licence"_s}};

        server.control(u"fail"_s, {{"path", "invoice-settings/upsert"}, {"status", 503}});
        QVERIFY(!await(settings->invoiceSettings(1, edited)));
        // Counts the load at the start only: a save that failed does not read the settings again.
        QCOMPARE(server.requests(u"invoice-settings"_s), 1);

        QVERIFY(await(settings->invoiceSettings(1, edited)));
        // Saved as " KS/ " and stored without the blanks. The new value arrives with a reload
        // after the save, hence the wait.
        QTRY_COMPARE(settings->data().salePrefix, u"KS/"_s);
        const QJsonObject stored = settings->data().toJson();
        // Switches are written as 1 and 0, although 2 is also read as off.
        QCOMPARE(stored["show_shop_logo"], 0);
        QCOMPARE(stored["show_mobile_number"], 1);
        QCOMPARE(stored["terms_conditions"], QJsonArray{"No returns"});
        // The detail was given a label only; its value is sent as an empty text, not left out.
        QCOMPARE(stored["other_legal_details"][0]["value"], "");

        business->setSelectedBusiness(2);
        // The form was loaded for business 1 and is saved there, although business 2 is now
        // selected. Business 2 must keep its own prefix.
        QVERIFY(await(settings->invoiceSettings(1, edited)));
        QVERIFY(await(settings->getinvoiceSettings()));
        QCOMPARE(settings->data().salePrefix, u"ANP-"_s);
    }
};

QUORVAN_TEST(InvoiceSettingsTest)
#include "tst_invoice_settings.moc"

#include "business/categories/business_categories.h"
#include "business/saving/business_save.h"
#include "business/tests/fresh_shop.h"
#include "core/clock.h"
#include "dialogs/tests/snack_bars.h"
#include "server/exchange.h"
#include <QImage>

using namespace Qt::StringLiterals;

static const QString saving = u"bussiness/business_add"_s;
static const QString listing = u"bussiness/my_bussinesses"_s;

class BusinessSaveTest : public QObject {
    Q_OBJECT

    static bool save(const BusinessValues &values) { return await(businessSave->BusinessAdd(values)); }
    static int businesses() { return business->businessList()->count(); }
    // Makes the next requests to this path fail, as many as times says. Status 0 stands for no
    // answer at all, after which the server may have done the work.
    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control(u"fail"_s, {{"path", path}, {"status", status}, {"times", times}});
    }
    static QString lastSaid()
    {
        const QStringList said = takeSnackBars();
        return said.isEmpty() ? QString() : said.last();
    }

    StandInServer m_server;

private Q_SLOTS:
    void init() { QVERIFY(openFreshShop(m_server, 1)); }

    void sendsOnlyWhatIsFilled_data()
    {
        QTest::addColumn<BusinessValues>("values");
        QTest::addColumn<QString>("fields");
        const auto row = [](const char *name, BusinessValues values, const char *fields) {
            // The same short text in each row, for the initial value is a long JSON text that
            // would hide what the row is about.
            values.contactDetails = u"C"_s;
            QTest::newRow(name) << values << fields;
        };
        // Outer blanks go, and the GST number also loses its inner blank and gets capitals: "
        // 27abcps 1234F1Z5" becomes 27ABCPS1234F1Z5. The email address is only a blank, so its
        // field is not sent.
        row("new",
            {.gstNo = " 27abcps 1234F1Z5",
             .gstPercentage = "5",
             .name = " A ",
             .emails = " ",
             .address = "B"},
            "gst=1 gst_no=27ABCPS1234F1Z5 gst_percentage=5 bussiness_name=A allow_for_billing=1 address_1=B "
            "contact_details=C");
        // The form may still hold a GST number and a percentage from before; with GST off neither
        // is sent, only gst=2.
        row("GST off", {.id = 7, .gstRegistered = false, .gstNo = "27", .gstPercentage = "5"},
            "id=7 gst=2 allow_for_billing=1 contact_details=C");
        // The super-categories 3, 1 and 3 are sent as 3,1: each once, in the order in which they
        // first appear. The sub-categories keep their order.
        row("categories",
            {.categories = {{.id = 12, .superCategoryId = 3},
                            {.id = 1, .superCategoryId = 1},
                            {.id = 11, .superCategoryId = 3}}},
            "gst=1 allow_for_billing=1 sub_category=12,1,11 super_category=3,1 contact_details=C");
        row("logo removed", {.logoRemoved = true},
            "gst=1 allow_for_billing=1 contact_details=C remove_logo=yes");
        // A newly picked logo outweighs the removal, so remove_logo is not sent. The file is not
        // among the text fields that are compared here.
        row("and another picked", {.logoFile = "logo.png", .logoRemoved = true},
            "gst=1 allow_for_billing=1 contact_details=C");
    }

    void sendsOnlyWhatIsFilled()
    {
        QFETCH(BusinessValues, values);
        const FormData form = values.form();
        QStringList fields;
        for (const auto &[key, text] : form.fields())
            fields += key + u'=' + text;
        QTEST(fields.join(u' '), "fields");
    }

    void namesTheRecordNotTheBusiness_data()
    {
        QTest::addColumn<QJsonObject>("json");
        QTest::addColumn<QString>("businessAndRecord");
        // A record's id and its business's id may differ. Here 7 is the business and 1007 the
        // record, and the form must name 1007. In the rows below, where one of the two is missing
        // or null, the other serves for both.
        QTest::newRow("both") << QJsonObject{{"id", 1007}, {"business_id", 7}} << u"7 1007"_s;
        QTest::newRow("one") << QJsonObject{{"id", 7}} << u"7 7"_s;
        QTest::newRow("the other") << QJsonObject{{"id", QJsonValue()}, {"business_id", "7"}} << u"7 7"_s;
    }

    void namesTheRecordNotTheBusiness()
    {
        QFETCH(QJsonObject, json);
        const MybusinessDatum stored = MybusinessDatum::fromJson(json).value();
        // Reads the first field of the form, so the id must stay first for this test to mean
        // anything.
        const QString sent = BusinessValues::unchanged(stored).form().fields().value(0).second;
        QTEST(QString::number(stored.businessId) + u' ' + sent, "businessAndRecord");
    }

    void theContactIsAListInAText()
    {
        QCOMPARE(BusinessValues().contactDetails,
                 uR"([{"phone":"","is_primary":"true","receive_calls":"false",)"_s
                 uR"("receive_notifications":"false","label":"self"}])"_s);
        // The quote mark would end the JSON text early if it were not escaped, and %2 looks like a
        // place marker of arg(). Both must come back as they were typed.
        const BusinessContact odd{.phone = u"9\"%2"_s, .isPrimary = false, .receiveCalls = true};
        const BusinessContact read = BusinessContact::firstOf(odd.toContactDetails()).value();
        QCOMPARE(read.phone, odd.phone);
        QVERIFY(!read.isPrimary && read.receiveCalls && !read.receiveNotifications);
        // A list without contacts and a broken text both give no contact, not one with initial
        // values.
        QVERIFY(!BusinessContact::firstOf(u"[]"_s) && !BusinessContact::firstOf(u"["_s));
    }

    void anEditReachesItsOwnRecordWithoutTheList()
    {
        // A copy, for the row in the list is changed by the save and is compared with this one
        // afterwards.
        const MybusinessDatum before = *business->businessList()->find(2);
        QVERIFY(await(businessCategories->Sub_Childcategory()));
        BusinessValues values = BusinessValues::unchanged(before);
        values.name = u"ANNAPURNA"_s;
        values.categories = businessCategories->mappedTo(before); // not 3, which is its super-category
        QCOMPARE(values.categories.size(), 2);
        values.categories[1] = *businessCategories->subChildCategories()->find(14);
        values.removeBusinessLogo();

        // The list can't be read again, so what it shows after the save must come from the values
        // that were saved.
        fail(listing, 503, 9);
        business->setSelectedBusiness(2);
        auto saved = businessSave->BusinessAdd(values);
        // The first save is still on its way: a second one is turned away, not queued.
        QVERIFY(businessSave->businessSaving() && !save(values));
        // The selection changes while business 2 is being saved. The edit must still land on
        // record 2 and leave the name of the selected business alone.
        business->setSelectedBusiness(1);
        QVERIFY(await(saved));
        QCOMPARE(business->selectedBusiness().bussinessName, u"Sharma Kirana Store"_s);

        MybusinessDatum after = *business->businessList()->find(2);
        QCOMPARE(after.bussinessName, u"ANNAPURNA"_s);
        QCOMPARE(after.address1, before.address1);
        QCOMPARE(after.createdAt, before.createdAt);
        QVERIFY(after.bussinessLogo.isEmpty());
        QVERIFY(businessCategories->mappedTo(after) == values.categories);
        QCOMPARE(after.categoryMappings[0].isFoodTypeAllow, u"1"_s);

        // This time the selected business itself is saved, and its new name must show there
        // without a new selection.
        QVERIFY(save({.id = 1, .name = u"KIRANA"_s}));
        QCOMPARE(business->selectedBusiness().bussinessName, u"KIRANA"_s);
    }

    void aRefusalChangesNothing()
    {
        // Without a name and without an id this would be a new business, and is refused with a
        // message.
        QVERIFY(!save({}));
        QCOMPARE(lastSaid(), u"Enter the name of the business"_s);
        fail(saving, 503);
        QVERIFY(!save({.id = 1, .name = u"KIRANA"_s}));
        QCOMPARE(business->selectedBusiness().bussinessName, u"Sharma Kirana Store"_s);
        // The mark must be taken back after a failure too, or no later save would begin.
        QVERIFY(!businessSave->businessSaving());
    }

    void aNewBusinessComesWithItsLogo()
    {
        const QTemporaryDir folder;
        QImage logo(8, 8, QImage::Format_RGB32);
        logo.fill(Qt::red);
        QVERIFY(logo.save(folder.filePath("logo.png")));
        QVERIFY(save({.name = u"NEW"_s, .logoFile = folder.filePath("logo.png")}));
        // The fourth, after the three of the start data; the list may get it a little later than
        // the save ends.
        QTRY_COMPARE(businesses(), 4);
        QVERIFY(!business->businessList()->rows().last().bussinessLogo.isEmpty());
    }

    void aRegistrationWithoutAnswerIsLookedFor()
    {
        // The server registers the business but its answer is lost. The list is then searched for
        // the name, without its outer blank, and finding it counts as success.
        fail(saving, 0);
        QVERIFY(save({.name = u"FIRST "_s}));
        QCOMPARE(lastSaid(), u"Your business has been registered."_s);

        fail(saving, 0);
        // Fails the search of both attempts below, so neither can tell whether the business
        // exists. The third attempt can search again, finds it and sends nothing.
        fail(listing, 503, 2);
        for (int attempt = 0; attempt < 2; ++attempt) {
            QVERIFY(!save({.name = u"SECOND"_s}));
            QVERIFY(lastSaid().startsWith(u"It is not known yet"_s));
        }
        QVERIFY(save({.name = u"SECOND"_s}));
        // One for each name: the repeated attempts for the second must not register it twice.
        QCOMPARE(m_server.requests(saving), 2);
        QCOMPARE(businesses(), 5);
    }

    void anOlderBusinessOfThatNameProvesNothing()
    {
        fail(saving, 504);
        // The start data already has a business of this name. It was there before the request, so
        // finding it does not show that the new one was registered.
        QVERIFY(!save({.name = u"Sharma Kirana Store"_s}));
        QVERIFY(lastSaid().contains(u"not registered yet"_s));

        // Behind the gateway the server may still be at it.
        QVERIFY(!save({.name = u"Sharma Kirana Store"_s}));
        QVERIFY(lastSaid().contains(u"in a minute"_s));
        QCOMPARE(m_server.requests(saving), 1);
        // A failed check returns from the test at once; the guard lets the clock run again even
        // then, for the tests that follow.
        const auto run = qScopeGuard([] { Clock::run(); });
        // Once silenceLimit has passed, the earlier request no longer holds back a new one, and
        // the next attempt is sent.
        Clock::stopAt(Clock::now() + silenceLimit.count());
        QVERIFY(save({.name = u"Sharma Kirana Store"_s}));
        QTRY_COMPARE(businesses(), 4);
    }

    void categoriesAnswerTheNewestQuestion()
    {
        // Runs what setUpBusiness() has registered for a session that is ready, which loads the
        // super-categories.
        Session::ready();
        QTRY_COMPARE(businessCategories->superCategories()->count(), 6);

        QVERIFY(await(businessCategories->Sub_Childcategory(u"3,4"_s)));
        QCOMPARE(businessCategories->subChildCategories()->count(), 6);
        fail(u"bussiness/sub_child_category"_s, 503);
        QVERIFY(!await(businessCategories->Sub_Childcategory()));
        QCOMPARE(businessCategories->subChildCategories()->count(), 0); // six are not all
    }
};

QUORVAN_TEST(BusinessSaveTest)
#include "tst_business_save.moc"

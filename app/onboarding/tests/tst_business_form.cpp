#include "business/tests/fresh_shop.h"
#include "core/clock.h"
#include "core/deployment.h"
#include "core/pages/pages.h"
#include "dialogs/tests/snack_bars.h"
#include "navigation/root_navigator.h"
#include "testing/chosen_file.h"
#include "testing/test_window.h"
#include <QJsonDocument>
#include <QQuickItem>
#include <QScopeGuard>
#include <QSignalSpy>

using namespace Qt::StringLiterals;

static const QString saving = u"bussiness/business_add"_s, listing = u"bussiness/my_bussinesses"_s;

static QString contact(const char *phone, const char *primary, const char *others)
{
    return uR"([{"phone":"%1","is_primary":"%2","receive_calls":"%3","receive_notifications":"%3","label":"self"}])"_s
        .arg(phone, primary, others);
}

class BusinessFormTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;
    QTemporaryDir m_folder;

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    void fail(const QString &path, int status, int times = 1)
    {
        m_server.control("fail", {{"path", path}, {"status", status}, {"times", times}});
    }
    void delaySave(int ms) { m_server.control("delay", {{"path", saving}, {"ms", ms}}); }
    void changeElsewhere(int id, const QJsonObject &values)
    {
        m_server.control("edit",
                         {{"table", "businesses"}, {"match", QJsonObject{{"id", id}}}, {"values", values}});
    }
    // The list can't be read again after it, so the record is as the save has left it.
    void saveWithoutReload()
    {
        delaySave(60'000);
        click("Save & Continue");
        QTRY_COMPARE(m_server.requests(saving), 1);
        fail(listing, 503, 9);
    }
    static void setOnline(bool online)
    {
        Deployment::use({{"publicHostName", online ? "localhost" : "no host"}});
    }
    static MybusinessDatum record(int id) { return *business->businessList()->find(id); }
    static bool isOpen() { return rootNavigator->holds("InvoiceRegistrer"); }

    void open(const QVariantMap &properties = {})
    {
        rootNavigator->push("InvoiceRegistrer", properties);
        QTRY_VERIFY(shows("Shop Details") &&
                    m_window->activeFocusItem()->property("cursorPosition").isValid());
    }
    void edit(const MybusinessDatum &record) { open({{"business", QVariant::fromValue(record)}}); }
    void enter(const QStringList &texts)
    {
        for (const QString &text : texts) {
            m_window->type(text);
            m_window->press(Qt::Key_Return);
        }
    }
    void choose(const QStringList &categories)
    {
        click("Select Category");
        for (const QString &category : categories)
            click(category);
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(shows(categories.join(", ")));
    }
    void fillNew()
    {
        open();
        enter({"27abcps 1234f1z5", "Chai point", "2, mg road", "chai@example.in"});
        choose({"Dairy", "Supermarket"});
    }
    void pickLogo()
    {
        auto *dialogs = new ChosenFile;
        platformServices().fileDialogs.reset(dialogs);
        dialogs->file = m_folder.filePath("logo.png");
        QImage logo(200, 200, QImage::Format_RGB32);
        logo.fill(Qt::red);
        QVERIFY(logo.save(dialogs->file));
        click("Change logo");
        click("Gallery");
        QTRY_VERIFY(shows("Done") && m_window->find("Done")->isEnabled());
        click("Done");
        QTRY_VERIFY(!shows("Done") &&
                    !m_window->find("View logo")->parentItem()->property("file").toString().isEmpty());
    }
    void removeLogo()
    {
        click("Change logo");
        click("Remove");
        QTRY_VERIFY(!m_window->find("View logo")->isEnabled());
    }
    // What the server has received; a file counts as a field "file".
    QJsonObject save()
    {
        click("Save & Continue");
        QJsonObject fields;
        if (!QTest::qWaitFor([] { return !isOpen(); })) return fields;
        const QJsonObject request = m_server.lastReceived(saving);
        fields = request[u"fields"].toObject();
        for (const QString &file : request[u"files"].toObject().keys())
            fields.insert(file, "file");
        return fields;
    }
    static QJsonObject kirana(const QJsonObject &changes = {})
    {
        QJsonObject fields{{"id", "1"},
                           {"gst", "1"},
                           {"gst_no", "27ABCPS1234F1Z5"},
                           {"gst_percentage", "5"},
                           {"bussiness_name", "Sharma Kirana Store"},
                           {"bussiness_emails", "sharma.kirana@example.in"},
                           {"allow_for_billing", "1"},
                           {"sub_category", "1"},
                           {"super_category", "1"},
                           {"address_1", "14, Laxmi Road"},
                           {"contact_details", record(1).contactDetails}}; // to the letter
        for (const QString &key : changes.keys())
            changes[key].isNull() ? fields.remove(key) : void(fields.insert(key, changes[key]));
        return fields;
    }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression("\\.qml|DelegateModel"));
        setOnline(true);
        QVERIFY(openFreshShop(m_server, 1));
        m_window.emplace(QSize(800, 900));
        rootNavigator->push("InvoiceIntroScreen"); // the lowest page never closes
    }

    void cleanup()
    {
        rootNavigator->reset();
        endSession();
        m_window.reset();
        takeSnackBars();
    }

    void aNewBusinessGoesOutAsItWasChecked()
    {
        fillNew();
        QCOMPARE(save(), (QJsonObject{{"gst", "1"},
                                      {"gst_no", "27ABCPS1234F1Z5"},
                                      {"bussiness_name", "CHAI POINT"},
                                      {"bussiness_emails", "chai@example.in"},
                                      {"allow_for_billing", "1"},
                                      {"sub_category", "4,2"},
                                      {"super_category", "1"},
                                      {"address_1", "2, MG ROAD"},
                                      {"contact_details", contact("9876543210", "true", "true")}}));
    }

    void whatLacksIsNamed()
    {
        open();
        QVERIFY(!Pages::anyHoldsUnsavedInput());
        click("Save & Continue");
        QVERIFY(shows("Please enter the GST number") && shows("Please enter the shop name") &&
                shows("Please enter the shop address"));
        enter({"99ABCPS1234F1Z5", " ", "A", ""});
        m_window->press(Qt::Key_Backspace);
        QVERIFY(shows("Please enter a valid GST number") && shows("Please enter the mobile number"));
        m_window->type("1x2345678905");
        QVERIFY(shows("1234567890") && Pages::anyHoldsUnsavedInput());
        click("GST Registered");
        click("Save & Continue");
        QCOMPARE(messages->snackBar().text, "Please select business category");
        QCOMPARE(m_server.requests(saving), 0);
    }

    void anEditSendsTheRecordWithItsChanges()
    {
        edit(record(1));
        QVERIFY(!Pages::anyHoldsUnsavedInput());
        enter({"", "kirana"});
        QCOMPARE(save(), kirana({{"bussiness_name", "KIRANA"}}));
    }

    void whatAnotherDeviceHasChangedStays()
    {
        changeElsewhere(1, {{"gst_no", "27ABCPS1234F2Z3"}});
        edit(record(1)); // as it was read before that
        QVERIFY(shows("27ABCPS1234F2Z3") && !Pages::anyHoldsUnsavedInput());
        changeElsewhere(1, {{"address_1", "1, MG Road"}, {"gst_percentage", "18"}});
        enter({"", "kirana"});
        QCOMPARE(save(), kirana({{"bussiness_name", "KIRANA"},
                                 {"gst_no", "27ABCPS1234F2Z3"},
                                 {"gst_percentage", "18"},
                                 {"address_1", "1, MG Road"}}));
    }

    void anEditWaitsUntilItsRecordCanBeRead()
    {
        fail(listing, 503, 2);
        edit(record(1));
        enter({"", "kirana"});
        click("Save & Continue");
        QTRY_VERIFY(!messages->snackBar().text.isEmpty());
        QVERIFY(shows("KIRANA"));
        QCOMPARE(m_server.requests(saving), 0);
        messages->nextSnackBar();
        QCOMPARE(save(), kirana({{"bussiness_name", "KIRANA"}}));
    }

    void aBusinessThatHasGoneIsNotSavedSilently()
    {
        edit(record(1));
        enter({"", "kirana"});
        changeElsewhere(1, {{"user_id", 2}});
        click("Save & Continue");
        QTRY_COMPARE(messages->snackBar().text, "This business is no longer in your list.");
        QCOMPARE(m_server.requests(saving), 0);
    }

    void theOtherContactsStay_data()
    {
        QTest::addColumn<bool>("correctsPhone");
        QTest::newRow("the e-mail is corrected") << false;
        QTest::newRow("the first number is corrected") << true;
    }

    void theOtherContactsStay()
    {
        QFETCH(bool, correctsPhone);
        const QString number = "+919876543210";
        const QString others =
            R"({"phone":"02025430001","label":"shop"},{"phone":"9123456789","name":"Ravi"}])";
        const QString stored = R"([{"phone":"%1","is_primary":"true","label":"self"},)" + others;
        changeElsewhere(1, {{"contact_details", stored.arg(number)}});
        edit(record(1));
        QVERIFY(shows("9876543210") && !Pages::anyHoldsUnsavedInput());
        enter({"", "", "", correctsPhone ? "" : "new@example.in"});
        if (correctsPhone) {
            m_window->press(Qt::Key_End);
            m_window->press(Qt::Key_Backspace);
            m_window->type("5");
        }
        const QJsonObject sent = save();
        const auto parsed = [](const QString &json) {
            return QJsonDocument::fromJson(json.toUtf8()).array();
        };
        QCOMPARE(parsed(sent[u"contact_details"].toString()),
                 parsed(stored.arg(correctsPhone ? "9876543215" : number)));
        if (!correctsPhone) QCOMPARE(sent[u"bussiness_emails"], "new@example.in");
    }

    void aSlowServerDoesNotHoldTheForm()
    {
        Clock::stopAt(0);
        const auto run = qScopeGuard([] { Clock::run(); });
        m_server.control("delay", {{"path", listing}, {"ms", 60'000}});
        rootNavigator->push("InvoiceRegistrer", {{"business", QVariant::fromValue(record(1))}});
        QTRY_COMPARE(m_server.requests(listing), 2);
        QVERIFY(!shows("Shop Details"));
        Clock::stopAt(5000);
        QTRY_VERIFY(shows("Shop Details") && shows("Sharma Kirana Store"));
        m_server.control("delay", {{"path", listing}, {"ms", 0}});
    }

    void withoutGstItsNumberStaysHome()
    {
        edit(record(1));
        click("GST Registered");
        QCOMPARE(save(), kirana({{"gst", "2"}, {"gst_no", QJsonValue()}, {"gst_percentage", QJsonValue()}}));
    }

    void theLogoIsRemovedOrReplaced()
    {
        const MybusinessDatum withLogo = record(1);
        edit(withLogo);
        removeLogo();
        QCOMPARE(save(), kirana({{"remove_logo", "yes"}}));

        edit(withLogo);
        removeLogo();
        pickLogo();
        QCOMPARE(save(), kirana({{"business_logo", "file"}}));
    }

    void nothingOfOneBusinessReachesTheNext_data()
    {
        QTest::addColumn<QString>("stored");
        QTest::addColumn<QString>("sent");
        QTest::newRow("no contact") << "" << contact("123", "true", "false");
        QTest::newRow("unreadable") << "[{" << contact("123", "false", "false");
    }

    void nothingOfOneBusinessReachesTheNext()
    {
        edit(record(1));
        pickLogo();
        click("Back");
        click("Yes"); // discard it
        QTRY_VERIFY(!isOpen());

        QFETCH(QString, stored);
        QFETCH(QString, sent);
        changeElsewhere(3, {{"contact_details", stored}});
        edit(record(3));
        click("Save & Continue");
        QVERIFY(shows("Please enter the mobile number"));
        m_window->type("123");
        QCOMPARE(save(), (QJsonObject{{"id", "3"},
                                      {"gst", "2"},
                                      {"bussiness_name", "Sharma Mobile Care"},
                                      {"allow_for_billing", "1"},
                                      {"sub_category", "21"},
                                      {"super_category", "4"},
                                      {"address_1", "16, Laxmi Road"},
                                      {"contact_details", sent}}));
    }

    void categoriesOfTheSecondTryAreMatchedAndOutliveAnEdit()
    {
        fail("bussiness/sub_child_category", 502);
        edit(record(2));
        click("Retry");
        QTRY_VERIFY(shows("Restaurant, Sweet shop") && !shows("Retry"));
        QVERIFY(!Pages::anyHoldsUnsavedInput());
        saveWithoutReload();
        delaySave(0);
        QTRY_VERIFY(!isOpen());
        QCOMPARE(m_server.lastReceived(saving)[u"fields"][u"sub_category"], "11,13");

        edit(record(2)); // as the save has left it
        QVERIFY(shows("Restaurant, Sweet shop"));
    }

    void anEditWithoutACategorySaysWhatCanBeDone()
    {
        fail("bussiness/sub_child_category", 502);
        edit(record(3));
        click("Save & Continue");
        QVERIFY(messages->snackBar().text.startsWith("The categories could not be loaded"));
        click("Retry");
        QTRY_VERIFY(!shows("Retry"));

        changeElsewhere(3, {{"sub_category", ""}});
        rootNavigator->pop();
        edit(record(3));
        click("Save & Continue");
        QTRY_VERIFY(shows("This business has no valid category") && shows("Choose categories"));
        QCOMPARE(m_server.requests(saving), 0);
    }

    void anEditReachesItsOwnRecordWhicheverIsSelected()
    {
        const MybusinessDatum before = record(1), other = record(2);
        edit(before);
        enter({"", "kirana", ", pune"});
        m_window->press(Qt::Key_Backspace); // no e-mail: it is not sent
        m_server.control("fail",
                         {{"path", saving}, {"status", 200}, {"body", QJsonObject{{"status", true}}}});
        saveWithoutReload();
        click("KIRANA");
        m_window->type("too late");
        business->setSelectedBusiness(2);
        const QSignalSpy toasts(messages.operator->(), &Messages::toast);
        delaySave(0);
        QTRY_VERIFY(!isOpen());

        QVERIFY(business->selectedBusiness() == other && record(2) == other);
        QCOMPARE(record(1).bussinessName, "KIRANA");
        QCOMPARE(record(1).address1, "14, LAXMI ROAD, PUNE");
        QCOMPARE(record(1).bussinessEmails, before.bussinessEmails);
        QCOMPARE(takeSnackBars(), QStringList("Business saved"));
        QCOMPARE(toasts.value(0).value(0), "Your email stays as it was: it can be changed, but not removed.");
    }

    void aCategoryIsFoundByTyping_data()
    {
        QTest::addColumn<int>("width");
        QTest::newRow("at the field") << 800;
        QTest::newRow("as a page") << 400;
    }

    void aCategoryIsFoundByTyping()
    {
        QFETCH(int, width);
        m_window->resize(width, 900);
        open();
        enter({"27abcps1234f1z5", "Chai point", "MG road", "", ""});
        m_window->press(Qt::Key_Down);
        QTRY_VERIFY(shows("Dairy"));
        m_window->type("sweet");
        QTRY_VERIFY(!shows("Dairy"));
        m_window->press(Qt::Key_Return);
        shows("Done") ? click("Done") : m_window->press(Qt::Key_Tab);
        QTRY_VERIFY(!shows("sweet") && shows("Sweet shop"));
        QCOMPARE(save().value("sub_category"), "13");
    }

    void withoutInternetTheFormWaits()
    {
        fillNew();
        setOnline(false);
        click("Save & Continue");
        click("Cancel");
        QTRY_VERIFY(!shows("Cancel"));
        click("Save & Continue");
        click("Retry");
        QTRY_COMPARE(messages->snackBar().text, "Still no internet connection");
        messages->nextSnackBar();
        QCOMPARE(m_server.requests(saving), 0);

        click("Save & Continue");
        QTRY_VERIFY(shows("Retry"));
        setOnline(true);
        m_window->hold(Qt::Key_Return);
        QTRY_VERIFY(!isOpen());
        QCOMPARE(m_server.requests(saving), 1);
    }

    void aCutConnectionRegistersOneBusiness()
    {
        fillNew();
        fail(saving, 0);
        fail(listing, 503);
        click("Save & Continue");
        QTRY_VERIFY(messages->snackBar().text.startsWith("It is not known yet"));
        QVERIFY(shows("CHAI POINT"));
        messages->nextSnackBar();

        QVERIFY(!save().isEmpty());
        QCOMPARE(messages->snackBar().text, "Your business has been registered.");
        QCOMPARE(m_server.requests(saving), 1);
        QCOMPARE(business->businessList()->count(), 4);
    }
};

QUORVAN_TEST(BusinessFormTest)
#include "tst_business_form.moc"

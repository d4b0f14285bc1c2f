/*
 * Takes the pages for creating a business through their rules: contacts, working hours,
 * categories, and where the keyboard goes. open() makes a fresh shop and a window, sets the page
 * number in the shared businessProvider and only then pushes BusinessCreate, so the wizard appears
 * on that page. leaveAndReturn() changes the same number to see which entries survive a page. The
 * tests of contact rules and times are plain tables that need neither window nor server, so
 * cleanup() may find m_window empty.
 */
#include "business/categories/business_categories.h"
#include "business/tests/fresh_shop.h"
#include "navigation/root_navigator.h"
#include "onboarding/profile/contacts/person_contact.h"
#include "onboarding/profile/hours/business_contact_details_state.h"
#include "onboarding/profile/wizard/business_provider.h"
#include "testing/test_window.h"
#include <QQuickItem>

using namespace Qt::StringLiterals;

class WizardTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::optional<TestWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    // The text must be on show, since the item found is used unchecked. Scene coordinates make
    // items with different parents comparable.
    double top(const QString &text) { return m_window->find(text)->mapToScene({}).y(); }
    void open(int page)
    {
        QVERIFY(openFreshShop(m_server, 1));
        m_window.emplace();
        businessProvider->change_page_set(page);
        rootNavigator->push(u"BusinessCreate"_s);
    }
    // The page is shown anew.
    void leaveAndReturn()
    {
        // The way leads over page 0, so this has no effect when page 0 is the current one.
        const int page = businessProvider->currentPage();
        businessProvider->change_page_set(0);
        businessProvider->change_page_set(page);
    }

private Q_SLOTS:
    void init() { QTest::failOnWarning(QRegularExpression("\\.qml")); }

    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void rulesOfAContact()
    {
        // An empty error means that the text is accepted. A phone number needs ten ASCII digits,
        // so Devanagari ones fail, and ten equal digits fail too. The backup rule looks at the
        // length alone: ten letters pass and nine digits don't. An address is matched from its
        // first character but not to its end, so a leading blank fails while words behind the
        // address pass.
        const struct {
            QString (*rule)(const QString &);
            QString text, error;
        } cases[] = {
            {PersonContact::phoneError, "9876543210", ""},
            {PersonContact::phoneError, "", "Please enter your phone number"},
            {PersonContact::phoneError, "98765 4321", "Enter a valid 10-digit phone number"},
            {PersonContact::phoneError, "९८७६५४३२१०", "Enter a valid 10-digit phone number"},
            {PersonContact::phoneError, "7777777777", "Invalid phone number"},
            {PersonContact::backupError, "abcdefghij", ""},
            {PersonContact::backupError, "", "Enter phone number"},
            {PersonContact::backupError, "987654321", "Enter valid 10 digit number"},
            {PersonContact::emailError, "asha@shop.example and more", ""},
            {PersonContact::emailError, "", "Please enter your email"},
            {PersonContact::emailError, "asha@shop", "Please enter a valid email address"},
            {PersonContact::emailError, "@shop.example", "Please enter a valid email address"},
            {PersonContact::emailError, " asha@shop.example", "Please enter a valid email address"},
        };
        // The text is put before both sides so that a failure names its case.
        for (const auto &[rule, text, error] : cases)
            QCOMPARE(text + ": " + rule(text), text + ": " + error);
    }

    void timesOfDay()
    {
        // Hour 0 and hour 12 are both written as 12, with AM and PM telling them apart. A default
        // QTime is invalid, which is not midnight, and gives dashes.
        const std::pair<QTime, QString> cases[] = {{{0, 5}, "12:05 AM"},
                                                   {{9, 0}, "09:00 AM"},
                                                   {{12, 45}, "12:45 PM"},
                                                   {{23, 59}, "11:59 PM"},
                                                   {{}, "--:--"}};
        for (const auto &[time, text] : cases)
            QCOMPARE(WorkDay::formatTime(time), text);
    }

    void personsAndTheirRowsKeepTheirOwnTexts()
    {
        open(1);
        click("Add Another Person");
        // Nothing is clicked before typing: adding a person must put the keyboard into the new
        // name field.
        m_window->type("Second");
        click("Add Another Person");
        m_window->type("Third");
        QVERIFY(shows("Person 3"));
        QQuickItem *heading = m_window->find("Person 2");
        // The last item in the heading's row removes that person. Its signal is raised directly,
        // as the same button text occurs elsewhere on the page.
        QMetaObject::invokeMethod(heading->parentItem()->childItems().last(), "clicked");
        QTRY_VERIFY(!shows("Second"));
        // The third person moves up and is numbered 2, but keeps the name. If texts were tied to
        // positions, "Second" would remain and "Third" vanish.
        QVERIFY(shows("Third") && shows("Person 2") && !shows("Person 3"));

        click("Enter Email");
        m_window->type("one@shop.example");
        click("Add Another Email");
        m_window->type("two@shop");
        QVERIFY(shows("Please enter a valid email address"));
        click("Delete");
        QTRY_VERIFY(!shows("two@shop"));
        QVERIFY(shows("one@shop.example"));
        QVERIFY(top("Delete") < top("Third")); // the last address has no bin

        click("Add Another Mobile Number");
        // Eleven digits are typed and the box keeps the first ten.
        m_window->type("98765432109");
        QVERIFY(shows("9876543210"));
    }

    void aContactsBoxesCanBeChanged()
    {
        open(1);
        const QStringList boxes{"Set as Primary No.", "Receive Customer Calls", "Receive App Notifications"};
        // One mark for each box in the order of the list, x for ticked, so that three states are
        // compared at once.
        const auto ticks = [&] {
            QString marks;
            for (const QString &box : boxes)
                marks += m_window->find(box)->parentItem()->property("value").toBool() ? 'x' : '-';
            return marks;
        };
        click(boxes[0]);
        QCOMPARE(ticks(), "-x-");
        // The click left the keyboard on the first box. Each Tab goes one box on and Space flips
        // it: -x- becomes --- and then --x.
        for (Qt::Key key : {Qt::Key_Tab, Qt::Key_Space, Qt::Key_Tab, Qt::Key_Space})
            m_window->press(key);
        QCOMPARE(ticks(), "--x");
        click("Add Another Person");
        // The boxes found now are those of the new person, who starts with xx- and takes nothing
        // over from the first.
        QCOMPARE(ticks(), "xx-");
    }

    void aDoubleClickAddsOnePersonWhoComesIntoSight()
    {
        open(1);
        click("Name");
        const QQuickItem *another = m_window->find("Add Another Person");
        // Both clicks go to the place where the button was before the first one, as with a real
        // double click, and the second must not add a third person.
        QTest::mouseDClick(&*m_window, Qt::LeftButton, {}, another->mapToScene({5, 5}).toPoint());
        QVERIFY(shows("Person 2") && !shows("Person 3"));
        const auto isKeyboardInSightUnder = [&](const QString &text) {
            const QQuickItem *field = m_window->activeFocusItem();
            const QRectF place = field->mapRectToScene(field->boundingRect());
            return place.top() > top(text) && place.bottom() < top("Next") - 20;
        };
        QTRY_VERIFY(isKeyboardInSightUnder("Person 2"));
        click("Add Another Mobile Number");
        QTRY_VERIFY(isKeyboardInSightUnder("Set as Primary No."));
    }

    void theKeyboardStaysAliveAtTheLastStep()
    {
        open(6);
        rootNavigator->replaceAll(u"BusinessOffers"_s); // to go back to
        rootNavigator->push(u"BusinessCreate"_s);
        click("Facebook Business Page Link");
        // The bound of 20 lets the test fail, not hang, if Next can't be reached by Tab.
        for (int tab = 0; tab < 20 && m_window->activeFocusItem()->property("text") != "Next"; ++tab)
            m_window->press(Qt::Key_Tab);
        m_window->press(Qt::Key_Return);
        QCOMPARE(businessProvider->currentPage(), 7);
        m_window->press(Qt::Key_Tab);
        // The button that had the keyboard belongs to the step just left. If the focus went with
        // it, Tab would reach nothing and Escape would go unheard.
        QVERIFY(m_window->activeFocusItem()->inherits("QQuickAbstractButton"));
        m_window->press(Qt::Key_Escape);
        // Escape leaves the wizard altogether; it does not step back to page 6.
        QCOMPARE(rootNavigator->current()->name(), "BusinessOffers");
    }

    void onlyTheFirstNameOutlivesItsPage()
    {
        open(1);
        click("Name");
        m_window->type("Asha");
        click("Mr.");
        click("Mrs.");
        // "Miss" is another entry of the list, so its absence shows that the list has closed.
        QTRY_VERIFY(!shows("Miss") && shows("Mrs."));
        click("Enter phone Number");
        m_window->type("98765");
        QVERIFY(shows("98765"));
        leaveAndReturn();
        // The title falls back to "Mr." and the phone number is gone; the first name alone is kept
        // outside the page.
        QVERIFY(shows("Asha") && shows("Mr.") && !shows("98765"));

        // A new wizard starts without the name too, though it opens on the same page, as the page
        // number is kept elsewhere.
        rootNavigator->replaceAll(u"BusinessCreate"_s);
        QTRY_VERIFY(!shows("Asha") && shows("Contact Details"));
    }

    void hoursBelongToOpenDays()
    {
        open(3);
        click("Sunday");
        click("06:00 PM");
        QTRY_VERIFY(shows("Select time"));
        click("7");
        click("30");
        click("AM");
        click("OK");
        QTRY_VERIFY(shows("07:30 AM") && !shows("Select time")); // before it opens, without a word

        click("09:00 AM");
        QTRY_VERIFY(shows("Select time"));
        // 13 is no hour on a twelve-hour clock. The first Return goes on to the minutes, the
        // second tries to confirm, and the dialog stays open with the keyboard back on the hour.
        // Typing 12 there replaces the 13 and keeps the minutes, which makes 12:07 AM.
        m_window->type("13");
        m_window->press(Qt::Key_Return);
        m_window->type("07");
        m_window->press(Qt::Key_Return);
        QVERIFY(shows("Select time"));
        m_window->type("12");
        click("OK");
        QTRY_VERIFY(shows("12:07 AM") && !shows("Select time"));

        click("12:07 AM");
        click("PM");
        // Escape discards the change to PM; the order check below still finds 12:07 AM.
        m_window->press(Qt::Key_Escape);
        QTRY_VERIFY(!shows("Select time"));
        click("Monday");
        // Monday was opened after Sunday but stands above it: days follow the week, not the
        // clicks.
        QTRY_VERIFY(top("09:00 AM") < top("12:07 AM"));

        leaveAndReturn();
        QVERIFY(!shows("Working Hours"));
    }

    void aTileEmptiesWhatLiesBelowIt()
    {
        open(0);
        // The sub categories are loaded before their page is shown, because the test needs the
        // name of the first row.
        QVERIFY(await(businessCategories->Sub_Childcategory()));
        const QString name = businessCategories->subChildCategories()->rows().first().name;
        m_server.control("fail", {{"path", "bussiness/super_categories"}, {"status", 502}});
        businessProvider->change_page_set(4);
        click("Retry");
        QTRY_VERIFY(!businessCategories->superCategories()->loading() && !shows("Retry"));

        click("Select Sub Category");
        QTRY_VERIFY(shows(name));
        // Down goes to the first row, Space ticks it and Space again unticks it. The error appears
        // only now that the choice has become empty.
        for (Qt::Key key : {Qt::Key_Down, Qt::Key_Space, Qt::Key_Space})
            m_window->press(key);
        QTRY_VERIFY(shows("Please select at least one sub category"));
        m_window->press(Qt::Key_Space);
        QTRY_VERIFY(!shows("Please select at least one sub category"));
        m_window->press(Qt::Key_Escape);
        // The second row is visible only in the open list, so it shows that the list has closed.
        // The first name stays, as it is the chosen one.
        QTRY_VERIFY(!shows(businessCategories->subChildCategories()->rows().at(1).name));
        QVERIFY(shows(name));

        const QString line = businessCategories->superCategories()->rows().first().name;
        click(line);
        QVERIFY(m_window->find(line)->parentItem()->parentItem()->property("isOn").toBool());
        // Another tile makes the old sub categories meaningless, so both the choice and the loaded
        // rows must go.
        QVERIFY(!shows(name) && businessCategories->subChildCategories()->rows().isEmpty());
    }
};

QUORVAN_TEST(WizardTest)
#include "tst_wizard.moc"

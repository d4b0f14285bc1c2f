#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "business/saving/business_save.h"
#include "core/clock.h"
#include "core/translation_provider.h"
#include "dialogs/tests/snack_bars.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "onboarding/profile/wizard/business_provider.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/tests/registration.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QGuiApplication>
#include <QQuickItem>
#include <QSignalSpy>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

using Step = void (*)(StandInServer &);

// The path of the save, used to delay it, to count it and to send it directly.
static const QString saving = u"bussiness/business_add"_s;

// From a new account to its home, and the owner's way back to the form.
class OnboardingTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    // Optional so that init() can build a new window after the server's reset and cleanup() can
    // destroy it once the session has ended.
    std::optional<TestWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    // A failure is recorded with the text that was not found, but it returns from this helper
    // only; the test itself goes on.
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    static QString top() { return panelNavProvider->top() ? panelNavProvider->top()->name() : QString(); }
    // A long delay holds the answer back; a later call with 0 releases even a save that is already
    // waiting.
    void delaySave(int ms) { m_server.control("delay", {{"path", saving}, {"ms", ms}}); }
    // Affects the next request for the list. The tests that use it count on the one after that to
    // succeed.
    void failList() { m_server.control("fail", {{"path", "bussiness/my_bussinesses"}, {"status", 502}}); }
    // Applies to the business selected in this app, so one has to be registered or loaded already.
    void setStatus(int status)
    {
        m_server.control("business_status", {{"business_id", business->id()}, {"status", status}});
    }
    void operatorSets(int status)
    {
        setStatus(status);
        // The status has changed on the server only; this click makes the till read it.
        click("Refresh (F5)");
    }
    // As the owner's other till does it, of which this one hears nothing.
    static void registerElsewhere(const QString &name)
    {
        const BusinessValues values{
            .gstRegistered = false, .name = name, .address = "MG ROAD", .categories = {{.id = 4}}};
        // Goes past the app's own saving code, so nothing here is refreshed. The server still
        // counts it: one request for this path afterwards means that the form itself sent none.
        QVERIFY(await(Api::formdatarequest("test", HttpMethod::post, saving, values.form())).succeeded());
    }
    // "v" passed, "O" shown, "." to come
    QString dots()
    {
        // Two levels up from the Next button is the foot of the page, which holds the row of
        // buttons as well as the dots.
        const QQuickItem *foot = m_window->find("Next")->parentItem()->parentItem();
        QString marks;
        // Items without children are no dots and are skipped. A visible first child marks a passed
        // step, otherwise a width of 16 marks the current one. On the third of eight pages this
        // gives "vvO.....".
        for (const QQuickItem *dot : foot->findChild<QQuickItem *>("stepDots")->childItems())
            if (!dot->childItems().isEmpty())
                marks += dot->childItems().first()->isVisible() ? 'v' : dot->width() == 16 ? 'O' : '.';
        return marks;
    }
    void step(const char *arrow)
    {
        // The arrows are found by icon among the neighbours of Next, and clicked at their centre
        // in window coordinates.
        const QQuickItem *row = m_window->find("Next")->parentItem();
        for (const QQuickItem *button : row->childItems())
            if (button->property("iconName") == arrow)
                m_window->clickAt(button->mapToScene(button->boundingRect().center()).toPoint());
    }
    // Until delaySave(0), the server doesn't answer.
    void registerSlowly()
    {
        // This number belongs to an account without a business, so the sign-in leads to the intro.
        QVERIFY(signIn("9000000001"));
        fillRegistration(*m_window);
        // A minute is far longer than the QTRY checks wait, so no answer slips in by itself.
        delaySave(60'000);
        click("Save & Continue");
        // The request must have reached the server before the caller leaves, fails or ends
        // anything.
        QTRY_COMPARE(m_server.requests(saving), 1);
    }
    void openForm()
    {
        click("More");
        click("Edit Business");
        awaitRegistration(*m_window);
    }
    // Signs in to the default account, which has shops. The form is opened only once the bill
    // number shows that the home has its data.
    void editBusiness()
    {
        QVERIFY(signIn());
        QTRY_VERIFY(shows("#SKS-4"));
        openForm();
    }

private Q_SLOTS:
    void init()
    {
        // A warning that names a QML file fails the test. Qt forgets this setting after each test
        // function, so it is made again here.
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        m_server.control("reset");
        m_window.emplace(QSize(1280, 900));
    }

    void cleanup()
    {
        // The clock comes first, since one row leaves it stopped and what follows may depend on
        // time. The session ends while its window still exists. Qt calls this after a failed test
        // too, so the next one starts clean either way.
        Clock::run();
        endSession();
        translationProvider->changeLanguage("en");
        m_window.reset();
        takeSnackBars();
    }

    // The wide and the narrow layout; three other tests borrow these rows.
    void aNewAccountGetsItsHome_data()
    {
        QTest::addColumn<int>("width");
        QTest::newRow("wide") << 1280;
        QTest::newRow("narrow") << 400;
    }

    void aNewAccountGetsItsHome()
    {
        QFETCH(int, width);
        m_window->resize(width, 900);
        QVERIFY(signIn("9000000001"));
        QTRY_VERIFY(shows("Start Now"));
        QVERIFY(shows("Logout") && !shows("Back"));
        fillRegistration(*m_window);
        // Held, not pressed, so that the key repeats. The count of one save further down shows
        // that the repeats sent nothing more.
        m_window->hold(Qt::Key_Return);
        QTRY_VERIFY(shows("Business Under Review") && shows("CHAI POINT") && shows("Step live"));
        // The form of the date is fixed by the C locale, whatever the machine uses, but the day is
        // that of the local time zone.
        QVERIFY(shows(
            QLocale::c().toString(business->selectedBusiness().createdAt.toLocalTime(), u"dd MMM yyyy")));
        QCOMPARE(top(), "");
        QCOMPARE(m_server.requests(saving), 1);
        takeSnackBars();

        click("Need Help? Contact Support");
        click("Select subject");
        click("Billing and GST");
        // Another subject of the list has to vanish first, or the next click could hit the open
        // list.
        QTRY_VERIFY(!shows("Something else"));
        click("Description");
        m_window->type("When?");
        click("Submit");
        QTRY_VERIFY(!shows("Support Ticket") && shows("Ticket submitted successfully"));

        operatorSets(MybusinessDatum::Suspended);
        QTRY_VERIFY(shows("Business Suspended") && shows("Contact Support") && !shows("Step live"));
        operatorSets(MybusinessDatum::Active);
        QTRY_VERIFY(shows("New Bill") && !shows("Business Suspended"));
    }

    void aNewAccountMayChooseItsLanguageFirst_data() { aNewAccountGetsItsHome_data(); }

    void aNewAccountMayChooseItsLanguageFirst()
    {
        QFETCH(int, width);
        m_window->resize(width, 900);
        QVERIFY(signIn("9000000001"));
        QTRY_VERIFY(shows("Start Now"));
        // From the fourth click on the texts are in Hindi, which is why the intro is looked for in
        // Hindi at the end.
        for (const QString &step : {u"My account"_s, u"Settings"_s, u"App language"_s, u"हिन्दी"_s})
            click(step);
        m_window->keepPicture();
        m_window->press(Qt::Key_Escape);
        while (panelNavProvider->canPop() && top() != "InvoiceIntroScreen") {
            // Each Escape waits until the page on top has changed; without that, two could fall on
            // one page or run past the intro.
            const QString left = top();
            m_window->press(Qt::Key_Escape);
            QTRY_VERIFY(top() != left);
        }
        QTRY_VERIFY(shows(u"अभी शुरू करें"_s) && shows(u"लॉग आउट"_s));
    }

    void whoLeavesTheFirstRegistrationFindsTheWayHome()
    {
        m_window->resize(400, 900);
        registerSlowly();
        click("Back");
        click("Yes"); // leave what is on its way
        QTRY_COMPARE(top(), "InvoiceIntroScreen");
        // The form is gone by now, yet the late answer must still lead to the new business.
        delaySave(0);
        QTRY_VERIFY(shows("Business Under Review"));
    }

    void aListThatFailsAfterTheFirstRegistrationIsAskedForAgain()
    {
        registerSlowly();
        // Set while the save is held back, because the list is read as soon as the save has been
        // answered.
        failList();
        delaySave(0);
        // The business exists although the list could not be read, so the intro must not invite a
        // second registration.
        QTRY_VERIFY(business->businessList()->lastFailed() && !shows("Start Now"));
        click("Retry");
        QTRY_VERIFY(shows("Business Under Review"));
    }

    void whatAnotherTillHasRegisteredOpensHere_data()
    {
        QTest::addColumn<Step>("remind");
        QTest::addColumn<int>("width");
        // The plus turns the lambda into a plain function pointer, the type of the column. The
        // short reconnect delay makes the dropped line return almost at once.
        const auto lineIsBack = +[](StandInServer &server) {
            liveChannel->socket()->setReconnectDelay(10ms);
            server.control("drop");
        };
        const auto windowIsUsed =
            +[](StandInServer &) { Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive); };
        // Jumps 600,000 ms ahead and leaves the clock stopped there; cleanup() sets it going
        // again.
        const auto tenMinutesPass = +[](StandInServer &) { Clock::stopAt(Clock::now() + 10 * 60 * 1000); };
        QTest::newRow("the line is back") << lineIsBack << 1280;
        QTest::newRow("the window is used again") << windowIsUsed << 400;
        QTest::newRow("ten minutes pass") << tenMinutesPass << 1280;
        QTest::newRow("the form is opened")
            << +[](StandInServer &) { panelNavProvider->push("InvoiceRegistrer"); } << 400;
    }

    void whatAnotherTillHasRegisteredOpensHere()
    {
        QFETCH(Step, remind);
        QFETCH(int, width);
        m_window->resize(width, 900);
        // Built before the sign-in, or the first joined signal could be missed.
        const QSignalSpy joined(liveChannel.operator->(), &ChatUserListProvider::joined);
        QVERIFY(signIn("9000000001"));
        // Joining reads the list, too, and while that is under way no reminder asks again.
        QTRY_VERIFY(shows("Start Now") && !joined.isEmpty() && !business->businessList()->loading());
        registerElsewhere("CHAI POINT");
        remind(m_server);
        QTRY_VERIFY(shows("Business Under Review") && shows("CHAI POINT"));
        QVERIFY(!shows("Start Now") && top().isEmpty());
        m_window->keepPicture();
        takeSnackBars();

        // A reminder during a running request would be passed over, so the status changes and the
        // window is activated only when the list is idle.
        QTRY_VERIFY(!business->businessList()->loading());
        setStatus(MybusinessDatum::Active);
        QSignalSpy toasts(messages.operator->(), &Messages::toast);
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        QTRY_VERIFY(shows("New Bill") && !shows("Business Under Review"));
        // One change of status gives one message, although both the reminder and the live line can
        // bring the news.
        QCOMPARE(toasts.size(), 1);
        QCOMPARE(toasts[0][0].toString(), "CHAI POINT is active now. You can start selling.");
        // This one is the save made by registerElsewhere().
        QCOMPARE(m_server.requests(saving), 1);
    }

    void aHalfFilledFormAsksBeforeItRegistersASecondShop_data() { aNewAccountGetsItsHome_data(); }

    void aHalfFilledFormAsksBeforeItRegistersASecondShop()
    {
        QFETCH(int, width);
        m_window->resize(width, 900);
        QVERIFY(signIn("9000000001"));
        QTRY_VERIFY(shows("Start Now"));
        fillRegistration(*m_window);
        registerElsewhere("TEA HOUSE");
        Q_EMIT qGuiApp->applicationStateChanged(Qt::ApplicationActive);
        QTRY_COMPARE(business->businessList()->count(), 1);
        // The other till's shop has removed the intro from beneath the form, but the form and its
        // half-filled fields stay.
        QTRY_VERIFY(!panelNavProvider->holds("InvoiceIntroScreen") && !panelNavProvider->moduleRoot());
        QVERIFY(shows("CHAI POINT"));

        click("Save & Continue");
        QTRY_VERIFY(shows("TEA HOUSE is already registered"));
        m_window->keepPicture();
        m_window->press(Qt::Key_Return); // one too many
        QTRY_VERIFY(!shows("TEA HOUSE is already registered"));
        QVERIFY(shows("CHAI POINT"));
        // Still only the other till's save: Return closes the question without registering. A
        // second shop takes a click on the button that says so.
        QCOMPARE(m_server.requests(saving), 1);

        click("Save & Continue");
        QTRY_VERIFY(shows("Register a second one"));
        click("Register a second one");
        QTRY_COMPARE(business->businessList()->count(), 2);
    }

    void aFirstRegistrationLooksBeforeItSends()
    {
        QVERIFY(signIn("9000000001"));
        fillRegistration(*m_window);
        // The form reads the list before it sends a first registration. When that reading fails,
        // nothing is saved and the input stays, so the same click can be tried again.
        failList();
        click("Save & Continue");
        QTRY_VERIFY(!messages->snackBar().text.isEmpty());
        QVERIFY(shows("CHAI POINT"));
        QCOMPARE(m_server.requests(saving), 0);
        // Takes the failure message away, so that it is not left over the second attempt.
        messages->nextSnackBar();
        click("Save & Continue");
        QTRY_VERIFY(shows("Business Under Review"));
    }

    void anEditWithoutACategoryChoosesOneOnItsWay()
    {
        QVERIFY(signIn());
        // Changed directly in the server's table, so the form opens on a business that has no
        // category.
        m_server.control("edit", {{"table", "businesses"},
                                  {"match", QJsonObject{{"id", 1}}},
                                  {"values", QJsonObject{{"sub_category", ""}}}});
        QTRY_VERIFY(shows("#SKS-4"));
        openForm();
        m_window->press(Qt::Key_Return);
        m_window->type("kirana");
        click("Save & Continue");
        QTRY_VERIFY(shows("This business has no valid category"));
        m_window->keepPicture();
        click("Choose categories");
        QTRY_COMPARE(top(), "ServiceCategory");
        click("Dairy");
        click("Save");
        QTRY_COMPARE(top(), "InvoiceRegistrer");
        // The name typed before the detour is still there, in capitals, next to the category just
        // chosen.
        QTRY_VERIFY(shows("KIRANA") && shows("Dairy"));
        click("Save & Continue");
        QTRY_COMPARE(top(), "");
        const QJsonObject sent = m_server.lastReceived(saving)[u"fields"].toObject();
        QCOMPARE(sent[u"bussiness_name"], "KIRANA");
        // Dairy is sent as its ID, 4, in text form.
        QCOMPARE(sent[u"sub_category"], "4");
    }

    void aSecondBusinessJoinsTheFirst_data() { aNewAccountGetsItsHome_data(); }

    void aSecondBusinessJoinsTheFirst()
    {
        QFETCH(int, width);
        m_window->resize(width, 900);
        QVERIFY(signIn());
        QTRY_VERIFY(shows("#SKS-4"));
        click("SHARMA KIRANA STORE");
        click("Add New Business");
        // With a shop to return to, the intro offers Back in place of Logout, the reverse of what
        // a new account sees.
        QTRY_VERIFY(shows("Start Now") && shows("Back") && !shows("Logout"));
        fillRegistration(*m_window);
        click("Save & Continue");
        // The account starts with three businesses, so the new one makes four. The home stays with
        // the old shop until the user switches.
        QTRY_COMPARE(business->businessList()->count(), 4);
        QTRY_VERIFY(!shows("Start Now") && shows("#SKS-4"));
        takeSnackBars();

        click("SHARMA KIRANA STORE");
        click("CHAI POINT");
        QTRY_VERIFY(shows("Business Under Review"));
    }

    void theKeyboardReachesTheLogoutOfTheIntro()
    {
        QVERIFY(signIn("9000000001"));
        QTRY_VERIFY(shows("Start Now"));
        // Stops at Logout or after nine tabs. If Logout was not reached, Return acts on something
        // else and the next check fails.
        for (int tabs = 0; tabs < 9 && m_window->activeFocusItem()->property("text") != "Logout"; ++tabs)
            m_window->press(Qt::Key_Tab);
        m_window->press(Qt::Key_Return);
        QTRY_VERIFY(shows("Are you sure you want to logout?"));
        QVERIFY(!panelNavProvider->holds("InvoiceRegistrer"));
    }

    void theNextSessionDoesNotWaitForARegistration()
    {
        registerSlowly();
        // The first save is still unanswered here. It must neither block the save of the next
        // session nor change its pages when both are released.
        endSession();
        editBusiness();
        click("Save & Continue");
        QTRY_COMPARE(m_server.requests(saving), 2);
        delaySave(0);
        QTRY_COMPARE(top(), "");
        QCOMPARE(messages->snackBar().text, "Business saved");
    }

    void aStaffDeviceEditsWithItsRight()
    {
        QVERIFY(signIn());
        // Granted before beginAgain(), so that the device starts with these rights. The missing
        // Stock entry then shows that it is restricted to them.
        grant(m_server, {{1, {PermissionProvider::Invoices, PermissionProvider::EditBusiness}}});
        QVERIFY(beginAgain(true));
        QTRY_VERIFY(shows("#SKS-4") && !shows("Stock"));
        openForm();
        m_window->press(Qt::Key_Return);
        m_window->type("kirana");
        click("Save & Continue");
        QTRY_VERIFY(top().isEmpty() && shows("KIRANA"));
        operatorSets(MybusinessDatum::Suspended);
        QTRY_VERIFY(shows("Business Suspended") && !shows("New Bill"));
    }

    void anEditEndsAtTheHome()
    {
        editBusiness();
        click("View logo");
        QTRY_COMPARE(top(), "PictureView");
        m_window->press(Qt::Key_Escape);
        // Escape closes the picture only; the form beneath it stays open.
        QTRY_COMPARE(top(), "InvoiceRegistrer");
        click("Save & Continue");
        QTRY_COMPARE(top(), "");
    }

    void aSlowSaveClosesNoPageOpenedSince_data()
    {
        QTest::addColumn<bool>("formIsClosed");
        QTest::newRow("in its place") << true;
        QTest::newRow("over it") << false;
    }

    void aSlowSaveClosesNoPageOpenedSince()
    {
        QFETCH(bool, formIsClosed);
        editBusiness();
        delaySave(60'000);
        click("Save & Continue");
        QTRY_COMPARE(m_server.requests(saving), 1);
        if (formIsClosed) m_window->press(Qt::Key_Escape);
        // Both rows have a save under way, but only in the second is the form still on the stack,
        // to be covered by the bill page.
        QCOMPARE(panelNavProvider->holds("InvoiceRegistrer"), !formIsClosed);
        click("Sale Bill");
        QTRY_COMPARE(top(), "NewInvoiceTab");
        delaySave(0);
        // Once answered, the save must remove its own form, even from beneath another page, and
        // leave the bill page on top.
        QTRY_VERIFY(!businessSave->businessSaving() && !panelNavProvider->holds("InvoiceRegistrer"));
        QCOMPARE(top(), "NewInvoiceTab");
    }

    void inputBeneathTheFormOutlivesItsSave()
    {
        editBusiness();
        m_window->press(Qt::Key_Escape);
        click("Sale Reports");
        QTRY_COMPARE(top(), "ReportPage");
        // Marks the report page as holding input without typing any. Saving the form above it has
        // to uncover this page, not clear the stack down to the home.
        panelNavProvider->current()->setUnsaved(this, true);
        click("Edit Business");
        awaitRegistration(*m_window);
        click("Save & Continue");
        QTRY_COMPARE(top(), "ReportPage");
    }

    void exitUncoversTheBills()
    {
        QVERIFY(signIn());
        QTRY_VERIFY(shows("#SKS-4"));
        businessProvider->change_page_set(7);
        // Pushed on the root, not on the panel as in the next test, so Exit has to uncover
        // BottomBar as well as open the listing.
        rootNavigator->push(u"BusinessCreate"_s);
        click("Exit");
        QCOMPARE(top(), "NewInvoiceListing");
        QCOMPARE(rootNavigator->current()->name(), "BottomBar");
        QCOMPARE(businessProvider->currentPage(), 7);
    }

    void theProfileIsWalkedForwardAndBack()
    {
        // A title and a second text for each page, to be matched to the letter, including spelling
        // and trailing spaces.
        const std::pair<QString, QString> pages[] = {
            {"Business Basic Information", "Shop Address"},
            {"Contact Details", "Add Another Person"},
            {"Business Map", "25.686600"},
            {"work time", "Today’s Off"},
            {"Busienss categoryies", "Are you ?"},
            {"upload photos", "Tap to Upload Photo"},
            {"edit Social media ", "Skip"},
            {"ADDITIONAL INFO ", "Awards"},
        };
        // Skip belongs to page 6 alone and Exit to page 7 alone, so their presence is checked on
        // each page. The dots must agree: page 2 needs "vvO.....".
        const auto isAt = [&](int page) {
            const bool isThere = shows(pages[page].first) && shows(pages[page].second) &&
                                 shows("Skip") == (page == 6) && shows("Exit") == (page == 7) &&
                                 dots() == QString(page, 'v') + 'O' + QString(7 - page, '.');
            takeSnackBars(); // the map's
            return isThere;
        };
        QVERIFY(signIn());
        QTRY_VERIFY(shows("#SKS-4"));
        panelNavProvider->push(u"BusinessCreate"_s);
        click(pages[0].first); // once it has come to rest
        // The repeated 7 checks that the forward arrow does nothing on the last page.
        for (int page : {1, 2, 3, 4, 5, 6, 7, 7}) {
            step("arrow_forward");
            QTRY_VERIFY2(isAt(page), qPrintable(pages[page].first));
        }
        click("Exit");
        QTRY_COMPARE(top(), "NewInvoiceListing");
        panelNavProvider->back();
        // Going back from the listing returns to the step that was left, not to the first one.
        QTRY_VERIFY(isAt(7));
        click(pages[7].first);

        step("arrow_back");
        click("Skip");
        click("Certificate");
        m_window->press(Qt::Key_Escape);
        // After Skip and a look at Certificate, Escape has to bring back page 6 with nothing of
        // Certificate left.
        QTRY_VERIFY(!shows("Certificate") && isAt(6));
        click(pages[6].first);
        // The repeated 0 is the same check at the other end: the first page has none before it.
        for (int page : {5, 4, 3, 2, 1, 0, 0}) {
            step("arrow_back");
            QTRY_VERIFY2(isAt(page), qPrintable(pages[page].first));
        }
    }
};

QUORVAN_TEST(OnboardingTest)
#include "tst_onboarding.moc"

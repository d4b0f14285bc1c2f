/*
 * Asks for the businesses again while the selected one isn't active, and greets the one that
 * comes. The live channel, the return to the program and a timer all lead to ask(); its result
 * arrives through selectedBusinessChanged, where welcome() compares the business before with the
 * present one. The connections end with the main screen.
 */
#include "shell/main_screen/awaited_business.h"
#include "business/add_busines_provider.h"
#include "business/read_businesses.h"
#include "core/clock.h"
#include "core/pages/open_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/main_screen/close_pages.h"
#include <QGuiApplication>
#include <QPointer>

using namespace Qt::StringLiterals;

static constexpr qint64 timeToAskAgain = 10 * 60 * 1000;

static bool isActive(const MybusinessDatum &business)
{
    return business.status == MybusinessDatum::Active;
}

static void ask()
{
    if (!business->businessList()->loading() && !isActive(business->selectedBusiness())) readBusinesses();
}

static void askFromTimeToTime(const QPointer<QObject> &mainScreen)
{
    // Each run arranges the next, and the chain ends at the first one that finds the main screen
    // gone.
    Clock::after(timeToAskAgain, [mainScreen] {
        if (!mainScreen) return;
        ask();
        askFromTimeToTime(mainScreen);
    });
}

// The welcome in place of a home, and the form that it leads to, unless somebody is filling that.
static bool isWelcome(const OpenPage *page)
{
    if (page->name() == u"InvoiceIntroScreen"_s) return page->properties()[u"showLogout"_s].toBool();
    return page->name() == u"InvoiceRegistrer"_s && !page->holdsUnsavedInput();
}

static void welcome(const MybusinessDatum &before, const MybusinessDatum &now)
{
    if (!now.businessId) return;
    // From no business to 7, the welcome pages close. From 7 waiting to 7 active, the user is
    // told. From 7 to 8 is a mere switch, and nothing happens.
    if (!before.businessId) return closePages(isWelcome);
    if (before.businessId != now.businessId || isActive(before) || !isActive(now)) return;
    business->refresh();
    utils::showsuccess(qsTr("businessapproved", {{"business", now.bussinessName}}));
}

void awaitActiveBusiness(QObject *mainScreen)
{
    // The lambda keeps the business it saw last, as the signal brings only the news of a change.
    const auto follow = [shown = business->selectedBusiness()]() mutable {
        const MybusinessDatum before = std::exchange(shown, business->selectedBusiness());
        welcome(before, business->selectedBusiness());
    };
    QObject::connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, mainScreen,
                     follow);
    QObject::connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, mainScreen, ask);
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, mainScreen,
                     [](Qt::ApplicationState state) {
                         if (state == Qt::ApplicationActive) ask();
                     });
    askFromTimeToTime(mainScreen);
}

/*
 * Runs a data-driven test over the pages. tell() lays out a row for each look in each language;
 * look() signs in where needed, walks the way to the page, waits for its sight and then gathers
 * flaws in several sizes and in both themes. Window and session are kept from row to row while
 * language and visitor stay the same, so goHome() has to clear away what a row has opened, and
 * end() closes both.
 */
#include "shell/tests/looks.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/theme.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "restaurant/records/table_guest.h"
#include "signin/arrival.h"
#include "stock/stock_list.h"
#include "testing/flaws.h"
#include "testing/kept_pictures.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include <QGuiApplication>
#include <QJsonDocument>
#include <QJsonObject>
#include <QQuickItem>
#include <QVariantAnimation>

using namespace Qt::StringLiterals;

static constexpr int patience = 30'000;

// The language is the outer loop, since a change of it costs a new window and sign-in. A change of
// visitor costs the same, so looks of one visitor belong together: Owner, Staff, Owner signs in
// three times for each language.
void Looks::tell(const QList<Look> &looks)
{
    QTest::addColumn<Look>("look");
    QTest::addColumn<QString>("language");
    for (const QString &language : translationProvider->languages().keys()) // each signs in once
        for (const Look &look : looks)
            QTest::addRow("%s in %s", look.name, qPrintable(language)) << look << language;
}

void Looks::open(const QString &language, const Look &look)
{
    // m_language starts empty, so the first row comes in here though m_visitor says Owner from the
    // beginning. The language is changed before the window is made.
    if (m_language != language || m_visitor != look.visitor) {
        if (m_window) end();
        TranslationService::instance().changeLanguage(m_language = language);
        m_window.emplace(QSize(1280, 800));
        enter(m_visitor = look.visitor);
    }
    if (look.visitor != Look::Owner) return;
    if (business->id() != look.business) {
        business->setSelectedBusiness(look.business);
        await(business->refreshCurrentBusinessData());
    }
    const bool isActive = business->selectedBusiness().status == MybusinessDatum::Active;
    // A failed load ends the wait as well as a complete one, and a shop that isn't active isn't
    // waited for.
    QTRY_VERIFY_WITH_TIMEOUT(stock->complete() || stock->lastFailed() || !isActive, patience);
}

void Looks::enter(Look::Visitor visitor)
{
    if (visitor == Look::Nobody) return Arrival::atLogin();
    QVERIFY(visitor == Look::NewOwner  ? signIn(u"9000000001"_s)
            : visitor == Look::Starter ? signIn(u"9123456780"_s)
                                       : signIn());
    if (visitor == Look::Staff) {
        grant(m_server, {});
        QVERIFY(beginAgain(true));
    }
    // For a visitor without a shop no id will come, so the wait is just for the text about the
    // account's setting up to go.
    const bool hasShop = visitor == Look::Owner || visitor == Look::Starter;
    QTRY_VERIFY_WITH_TIMEOUT((business->id() || !hasShop) && !m_window->find(qsTr("settingupaccount")),
                             patience);
}

// In "open PAGE {..}" the second word is the page, and the rest of the step is read as JSON,
// spaces included; without it the properties are empty. "open" and "sheet" count as done once
// asked for, and whether the page has come shows later by the look's sight.
bool Looks::take(const QString &step)
{
    const QString page = step.section(u' ', 1, 1);
    const QVariantMap properties =
        QJsonDocument::fromJson(step.section(u' ', 2).toUtf8()).object().toVariantMap();
    if (step.startsWith("open "_L1))
        return m_visitor == Look::Nobody ? rootNavigator->push(page, properties)
                                         : panelNavProvider->push(page, properties),
               true;
    if (step.startsWith("sheet "_L1)) return dialogs::childbottomsheet(page, properties), true;
    // "click Guest 2" hands on "Guest 2", since the title that the window shows for a guest has to
    // be looked up.
    if (step.startsWith("click Guest"_L1)) return m_window->click(titleOfGuest(step.section(u' ', 1)));
    return m_window->take(step);
}

// Between two ticks of a motion, or two rows that come one by one, all seems to rest.
static void letMotionEnd(int longest)
{
    const QuickMotion quick;
    // An animation of the same length serves as the clock, so the event loop goes on and the
    // motions of the page advance beside it.
    QVariantAnimation meanwhile;
    meanwhile.setDuration(longest);
    meanwhile.setEndValue(1.0);
    meanwhile.start();
    QTRY_COMPARE(meanwhile.state(), QAbstractAnimation::Stopped);
}

// Else one sets off while it is looked at, so slowly at first that it seems to rest.
static void holdSlides(QQuickItem *item)
{
    constexpr int anHour = 3'600'000;
    // QML gives a component's class an ending, as in CarouselSlider_QMLTYPE_12, so only the
    // beginning is compared.
    if (QByteArrayView(item->metaObject()->className()).startsWith("CarouselSlider"))
        item->setProperty("interval", anHour);
    for (QQuickItem *child : item->childItems())
        holdSlides(child);
}

void Looks::look()
{
    QFETCH(const Look, look);
    QFETCH(const QString, language);
    QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
    open(language, look);
    // A failed QVERIFY leaves just the function that it stands in, so a failure in open() or
    // enter() has to be asked for here.
    if (QTest::currentTestFailed()) return;
    for (const QString &step : look.way)
        QVERIFY2(take(step), qPrintable(step));
    QTRY_VERIFY2_WITH_TIMEOUT(m_window->find(qsTr(QString::fromUtf8(look.sight))) && !openDialogs->waiting(),
                              look.sight, patience);

    // Reaches the items that exist by now, hence after the sight has come. A slide already under
    // way gets the two seconds to end.
    holdSlides(m_window->contentItem());
    letMotionEnd(2000);

    QStringList found = lookBesideAnother(); // told at the end, for after a failure a test waits for nothing
    for (const int width : {1280, 600, 400})
        found += lookAt({width, 800}, false);
    // Dark is looked at once for each language, wide in English and narrow in the other. With the
    // three light widths that makes four looks, and seven where the page is the main screen's
    // root.
    found += lookAt({language == "en"_L1 ? 1280 : 400, 800}, true);
    QVERIFY2(found.isEmpty(), qPrintable(found.join(u'\n')));
}

// The share of pixels that differ, from 0 to 1. Pictures of unequal size count as wholly changed,
// which also covers the empty one before the first look.
static double changed(const QImage &before, const QImage &now)
{
    if (before.size() != now.size()) return 1;
    qsizetype pixels = 0;
    for (int y = 0; y < now.height(); ++y)
        for (int x = 0; x < now.width(); ++x)
            pixels += now.pixel(x, y) != before.pixel(x, y);
    return double(pixels) / double(now.width() * now.height());
}

// A message may lie over anything for its few seconds.
static bool showsMessage(const QQuickItem *item)
{
    return QByteArrayView(item->metaObject()->className()).startsWith("ToastBar") ||
           std::ranges::any_of(item->childItems(), showsMessage);
}

// Something small may go on moving, such as a spinner, but no text.
bool Looks::atRest()
{
    // Each call compares with the one before and leaves its own picture and texts for the next, so
    // rest shows only from one call to another. In a picture of 1280 by 800 pixels, fewer than
    // 10,240 may differ.
    const QImage before = std::exchange(m_seen, m_window->grabWindow());
    const QStringList read = std::exchange(m_read, shownTexts(*m_window));
    return !m_window->awaitsPicture() && !showsMessage(m_window->contentItem()) && m_read == read &&
           (m_seen == before || changed(before, m_seen) < 0.01);
}

static QStringList serversNames()
{
    QStringList names{u"Point of sale"_s, u"Walk In Customer"_s, // the latter on a saved bill
                      u"Cash"_s, u"Fully Paid"_s, u"Due"_s};     // in the reports
    // Read anew at each look, as the shop's methods may be others by then.
    for (const PaymentMethodResult &method : tillSettings->paymentMethods()->model()->rows())
        names += method.name;
    return names;
}

// The main screen's root gets another width when a page opens or closes beside it, filled as it is: what a
// window that changes its size brings to light is something else.
QStringList Looks::lookBesideAnother()
{
    const bool isRoot = m_visitor != Look::Nobody && !panelNavProvider->canPop() &&
                        rootNavigator->stack().size() == 1 && openDialogs->sheets()->rowCount() == 0;
    if (!isRoot) return {};
    panelNavProvider->push(u"SettingScreen"_s);
    QStringList found = lookAt({1280, 800}, false, u"-beside"_s);
    panelNavProvider->setMasterPaneWidth(1280); // as wide as the handle goes
    found += lookAt({1280, 800}, false, u"-beside-wide"_s);
    panelNavProvider->current()->close();
    return found + lookAt({1280, 800}, false, u"-alone-again"_s);
}

// Returns what is wrong as text instead of failing, so that the other sizes are still looked at.
// The name put together here, such as "400-dark" or "1280-beside-wide", marks both the picture and
// the message.
QStringList Looks::lookAt(QSize size, bool dark, const QString &when)
{
    theme->choose(dark ? Theme::Dark : Theme::Light); // while all rests
    m_window->resize(size);
    letMotionEnd(400);
    const QString how = u"%1%2%3"_s.arg(size.width()).arg(dark ? u"-dark"_s : QString(), when);
    QStringList found;
    const auto lookAtRest = [&] {
        // Flaws count only if the window still rests after they were found; otherwise the wait
        // goes round again and looks for them afresh.
        if (!atRest()) return false;
        found = flaws(*m_window, serversNames());
        return found.isEmpty() || atRest(); // or the next picture of a row has just slid in
    };
    if (!QTest::qWaitFor(lookAtRest, patience)) return {how + u": does not come to rest"_s};
    // The last picture that atRest() took, so the one in which the flaws were seen.
    keepPicture(m_seen, how);
    return found.isEmpty() ? found : QStringList{how + u": "_s + found.join(u"; "_s)};
}

void Looks::goHome()
{
    theme->choose(Theme::Light);
    openDialogs->closeSheets();
    while (panelNavProvider->moduleRoot())
        panelNavProvider->closeModule();
    // The sum of both stacks is a list of its own, so closing a page doesn't disturb the loop.
    for (PanelPage *page : panelNavProvider->stack() + rootNavigator->stack())
        if (page->layer() != PanelPage::Base) page->close();
    m_window->resize(1280, 800);
}

// The session ends while its window is still there.
void Looks::end()
{
    endSession();
    m_window.reset();
}

#include "business/add_busines_provider.h"
#include "core/fonts.h"
#include "core/pages/pages.h"
#include "core/set_up_features.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "testing/real_web_views.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_services.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QApplication>
#include <QCommandLineParser>
#include <QJsonDocument>
#include <QJsonObject>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

static QVariantMap object(const QString &json)
{
    return QJsonDocument::fromJson(json.toUtf8()).object().toVariantMap();
}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QApplication application(argc, argv);

    QCommandLineParser options;
    options.addPositionalArgument(u"page"_s, u"the page's name; \"list\" tells all"_s);
    options.addPositionalArgument(u"file"_s, u"the picture to write"_s);
    options.addOptions(
        {{u"size"_s, u"in pixels"_s, u"WxH"_s, u"1280x720"_s},
         {u"dark"_s, u"in the dark theme"_s},
         {u"language"_s, u"such as hi"_s, u"code"_s, u"en"_s},
         {u"properties"_s, u"JSON object given to the page"_s, u"json"_s, u"{}"_s},
         {u"server"_s, u"with a stand-in server, and signed in there"_s},
         {u"full-shop"_s, u"the same, with a shop that has weeks of trade behind it"_s},
         {u"sheet"_s, u"a sheet to open over the page"_s, u"name"_s},
         {u"popup"_s, u"the same, as a confirmation"_s, u"name"_s},
         {u"sheet-properties"_s, u"JSON object given to the sheet"_s, u"json"_s, u"{}"_s},
         {u"step"_s,
          u"\"click Save\", \"type 12.50\", \"scan 8901\" or \"press Escape\"; may be given often"_s,
          u"step"_s},
         {u"wait"_s, u"how long the page may settle, before and after each step"_s, u"ms"_s, u"1500"_s}});
    options.addHelpOption();
    options.process(application);
    const QStringList arguments = options.positionalArguments();

    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    useRealWebViews();
    setUpFeatures();
    if (arguments.value(0) == "list"_L1) return puts(qPrintable(Pages::names().join(u'\n'))) < 0;
    if (arguments.size() != 2) options.showHelp(2);

    PrefUtils::setlanguage(options.value(u"language"_s));
    TranslationService::instance().changeLanguage(PrefUtils::getlanguage());
    loadFonts();
    theme->choose(options.isSet(u"dark"_s) ? Theme::Dark : Theme::Light);

    std::optional<StandInServer> server;
    const bool fullShop = options.isSet(u"full-shop"_s);
    if (fullShop || options.isSet(u"server"_s)) {
        server.emplace(fullShop ? QStringList{u"--full-shop"_s} : QStringList());
        if (!signIn()) return qCritical("not signed in"), 1;
    }

    const auto forgetState = qScopeGuard([] { appContainer.clear(); }); // after the window, which looks at it
    const QStringList size = options.value(u"size"_s).split(u'x');
    TestWindow window({size.value(0).toInt(), size.value(1).toInt()});
    if (arguments[0] != "BottomBar"_L1 || !server) { // which the sign-in has opened
        // An editor belongs to the business that is selected when it opens.
        if (server && !QTest::qWaitFor([] { return business->id() != 0; }, 20'000))
            qWarning("no business is selected");
        const Answer page = rootNavigator->push(arguments[0], object(options.value(u"properties"_s)));
        if (page.isGiven()) return 1;
    }
    const QVariantMap sheetProperties = object(options.value(u"sheet-properties"_s));
    if (options.isSet(u"sheet"_s)) dialogs::childbottomsheet(options.value(u"sheet"_s), sheetProperties);
    if (options.isSet(u"popup"_s)) dialogs::childPopup(options.value(u"popup"_s), sheetProperties);
    QTest::qWait(options.value(u"wait"_s).toInt());
    for (const QString &step : options.values(u"step"_s)) {
        window.lookFirst();
        if (!window.take(step)) return qCritical("can't do: %s", qPrintable(step)), 1;
        QTest::qWait(options.value(u"wait"_s).toInt());
    }
    return window.grabWindow().save(arguments[1]) ? 0 : 1;
}

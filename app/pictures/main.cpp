#include "core/data_folder.h"
#include "core/fonts.h"
#include "core/pages.h"
#include "core/pref_utils.h"
#include "core/screen_engine.h"
#include "core/set_up_features.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "testing/test_services.h"
#include "testing/testing.h"
#include <QApplication>
#include <QCommandLineParser>
#include <QJsonDocument>
#include <QJsonObject>
#include <QQuickView>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QApplication application(argc, argv);

    QCommandLineParser options;
    options.addPositionalArgument(u"page"_s, u"the page's name; \"list\" tells all"_s);
    options.addPositionalArgument(u"file"_s, u"the picture to write"_s);
    options.addOptions({{u"size"_s, u"in pixels"_s, u"WxH"_s, u"1280x720"_s},
                        {u"dark"_s, u"in the dark theme"_s},
                        {u"language"_s, u"en or hi"_s, u"code"_s, u"en"_s},
                        {u"properties"_s, u"JSON object given to the page"_s, u"json"_s, u"{}"_s},
                        {u"wait"_s, u"how long the page may settle"_s, u"ms"_s, u"1000"_s}});
    options.addHelpOption();
    options.process(application);
    const QStringList arguments = options.positionalArguments();

    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    setUpFeatures();
    if (arguments.value(0) == "list"_L1) return puts(qPrintable(Pages::names().join(u'\n'))) < 0;
    if (arguments.size() != 2) options.showHelp(2);

    PrefUtils::setlanguage(options.value(u"language"_s));
    TranslationService::instance().changeLanguage(PrefUtils::getlanguage());
    loadFonts();
    theme->choose(options.isSet(u"dark"_s) ? Theme::Dark : Theme::Light);

    const QStringList size = options.value(u"size"_s).split(u'x');
    QQuickView view;
    prepareEngine(view.engine());
    view.setColor(theme->page());
    view.setResizeMode(QQuickView::SizeRootObjectToView);
    view.resize(size.value(0).toInt(), size.value(1).toInt());
    view.setInitialProperties(QJsonDocument::fromJson(options.value(u"properties"_s).toUtf8()).object().toVariantMap());
    view.setSource(Pages::file(arguments[0]));
    if (view.status() != QQuickView::Ready) return 1;
    view.show();
    QTest::qWait(options.value(u"wait"_s).toInt());
    return view.grabWindow().save(arguments[1]) ? 0 : 1;
}

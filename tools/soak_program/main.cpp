#include "business/add_busines_provider.h"
#include "core/set_up_features.h"
#include "core/smart_ssl_override.h"
#include "core/storage/data_folder.h"
#include "core/translation_service.h"
#include "counter.h"
#include "server/exchange.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "shell/main_screen/pages_of_business.h"
#include "table.h"
#include "testing/sign_in.h"
#include "testing/test_services.h"
#include <QApplication>
#include <QCommandLineParser>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// One till of a soak, or one of its lives: see run.py.
int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);

    QCommandLineParser options;
    options.addOptions({{u"settings"_s, u"what the server has written for its clients"_s, u"file"_s},
                        {u"folder"_s, u"for its data"_s, u"folder"_s},
                        {u"book"_s, u"of its user"_s, u"file"_s},
                        {u"number"_s, u"of this till"_s, u"n"_s},
                        {u"life"_s, u"of this till"_s, u"n"_s},
                        {u"power-cut"_s, u"the errand at which the power goes; 0: it stays"_s, u"n"_s},
                        {u"seed"_s, {}, u"n"_s},
                        {u"bills"_s, {}, u"n"_s},
                        {u"seconds"_s, u"after which no further bill is begun"_s, u"n"_s},
                        {u"send-twice"_s, u"begin with a fault that has to be noticed"_s}});
    options.process(application);
    const auto number = [&](const QString &option) { return options.value(option).toInt(); };
    const QDeadlineTimer end(std::chrono::seconds(number(u"seconds"_s)));

    DataFolder::use(options.value(u"folder"_s));
    registerTestServices(); // its desktop keeps no token, so its user signs in each time
    setUpFeatures();
    TranslationService::instance().changeLanguage(u"en"_s);
    SmartSSLOverride::install();
    silenceLimit = connectLimit = 2s; // so that some answers come too late
    const auto forgetState = qScopeGuard([] { appContainer.clear(); });

    const quint32 seed = number(u"seed"_s), till = number(u"number"_s);
    Book book(options.value(u"book"_s));
    Till user(&book, {seed, till, 0, quint32(number(u"life"_s))});
    const int first = book.lastErrand() + 1;
    const int powerCut = number(u"power-cut"_s);
    if (powerCut && powerCut <= first) user.losePowerSoon(); // perhaps before anything is open

    closePagesWithTheirBusiness(&user);
    while (!signIn() || !await(business->MyBusineesList()))
        QTest::qWait(100);
    liveChannel->initializeSocket();
    Session::ready();

    for (int errand = first; errand <= number(u"bills"_s) && !end.hasExpired(); ++errand) {
        if (errand == powerCut && errand != first) user.losePowerSoon();
        Dice dice{seed, till, quint32(errand)};
        const QString mark = u"till %1, %2"_s.arg(till).arg(errand);
        if (errand == 1 && options.isSet(u"send-twice"_s))
            await(sendTwice(&user, dice, mark));
        else
            await(dice.happens(30) ? serveAtATable(&user, dice, mark) : sellAtTheCounter(&user, dice, mark));
        book.endErrand(errand);
    }
    return 0;
}

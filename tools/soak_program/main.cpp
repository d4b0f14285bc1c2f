#include "core/set_up_features.h"
#include "core/smart_ssl_override.h"
#include "core/storage/data_folder.h"
#include "counter.h"
#include "restaurant/tests/evening.h"
#include "server/exchange.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/main_screen/pages_of_business.h"
#include "table.h"
#include "testing/test_services.h"
#include <QApplication>
#include <QCommandLineParser>
#include <QTemporaryDir>

using namespace std::chrono_literals;

// One till of a soak: see run.py. It writes its book to the standard output.
int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QApplication application(argc, argv);

    QCommandLineParser options;
    options.addOptions({{u"settings"_s, u"what the server has written for its clients"_s, u"file"_s},
                        {u"number"_s, u"of this till"_s, u"n"_s},
                        {u"seed"_s, {}, u"n"_s},
                        {u"bills"_s, {}, u"n"_s},
                        {u"seconds"_s, u"after which no further bill is begun"_s, u"n"_s},
                        {u"send-twice"_s, u"begin with a fault that has to be noticed"_s}});
    options.process(application);
    const auto number = [&](const QString &option) { return options.value(option).toInt(); };
    const QDeadlineTimer end(std::chrono::seconds(number(u"seconds"_s)));

    const QTemporaryDir folder;
    DataFolder::use(folder.path());
    registerTestServices();
    setUpFeatures();
    SmartSSLOverride::install();
    silenceLimit = connectLimit = 2s; // so that some answers come too late
    const auto forgetState = qScopeGuard([] { appContainer.clear(); });

    Till till(number(u"number"_s), number(u"seed"_s));
    closePagesWithTheirBusiness(&till);
    while (!signIn() || !await(business->MyBusineesList()))
        QTest::qWait(100);
    liveChannel->initializeSocket();

    if (options.isSet(u"send-twice"_s)) await(sendTwice(&till));
    for (int bills = 0; bills < number(u"bills"_s) && !end.hasExpired(); ++bills)
        await(till.happens(30) ? serveAtATable(&till) : sellAtTheCounter(&till));
    return 0;
}

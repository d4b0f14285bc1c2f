// Signs in to the shop to try, with few products and with 100,000, and leaves the program on its home.
#include "shell/benchmarks/watched_program.h"
#include "testing/benchmark.h"
#include "testing/stand_in_server.h"
#include <QCoreApplication>
#include <QTest>

using namespace Qt::StringLiterals;

static const QString noDesktop = u"DBUS_SESSION_BUS_ADDRESS=unix:path=/none"_s; // whose keyring would ask
static const QStringList ownChoice{noDesktop};
static const QStringList openGl{noDesktop, u"QSG_RHI_BACKEND=opengl"_s}; // also without a graphics card

static QString beside(const QString &program)
{
    return QCoreApplication::applicationDirPath() + u'/' + program;
}

static double emptyWindow(const QStringList &renderer)
{
    WatchedProgram program({beside(u"empty_window"_s)}, renderer);
    program.waitForFirstFrame();
    program.rest();
    return program.memory();
}

struct Home {
    double memory;
    double longestStop; // of the UI thread while the stock loads
};

// Nothing: a key came before its page, and was lost.
static std::optional<Home> tryHome(int moreProducts, const QStringList &renderer)
{
    StandInServer server({u"--full-shop"_s});
    if (moreProducts) server.control(u"add_products"_s, {{u"business_id"_s, 1}, {u"count"_s, moreProducts}});
    const QTemporaryDir dataFolder;
    WatchedProgram program(
        {beside(u"quorvan"_s), u"--settings"_s, server.settingsFile(), u"--data-folder"_s, dataFolder.path()},
        renderer);

    const auto whenAsked = [&](const QString &path, const char *keys) {
        if (!QTest::qWaitFor([&] { return server.requests(path) > 0; }, 30'000)) return false;
        QTest::qWait(1500); // until the answer is shown
        program.type(keys);
        return true;
    };
    const bool isHome =
        whenAsked(u"setting/login_screen_img"_s, "9876543210\t \n") &&         // the number, agreed, on
        whenAsked(u"auth/sendotp"_s, "123456\n") && whenAsked(u"bills"_s, ""); // by the home
    if (!isHome) return std::nullopt;
    const double longestStop = program.longestStopUntilRest();
    program.type("\n"); // closes the news that no keyring keeps the login
    program.rest();
    return Home{program.memory(), longestStop};
}

static Home home(int moreProducts, const QStringList &renderer)
{
    for (int tries = 0; tries < 5; ++tries)
        if (const std::optional<Home> home = tryHome(moreProducts, renderer)) return *home;
    qFatal("the home does not open");
}

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    const TemporaryHome folder;

    const double glWindow = emptyWindow(openGl);
    const Home few = home(0, openGl), many = home(100'000, openGl);
    printRatio("memory at rest on the home of the shop to try, against an empty window", few.memory, glWindow,
               2);
    printRatio("the same with 100,000 products loaded", many.memory, glWindow, 3);
    std::printf("both with OpenGL, in MB: %.0f and %.0f, the empty window %.0f\n", few.memory, many.memory,
                glWindow);

    const double ownWindow = emptyWindow(ownChoice);
    const Home fewOfOwn = home(0, ownChoice), manyOfOwn = home(100'000, ownChoice);
    std::vector<double> stops{manyOfOwn.longestStop}; // what stops only one of them is the computer's
    while (stops.size() < 3)
        stops.push_back(home(100'000, ownChoice).longestStop);
    std::printf("with the renderer that the program takes here: %.0f and %.0f, the empty window %.0f\n",
                fewOfOwn.memory, manyOfOwn.memory, ownWindow);
    printRatio("the longest stop of the UI thread while 100,000 products load, against a frame of 16 ms",
               median(stops), 16, 1);
}

// Starts the program and an empty window by turns.
#include "shell/benchmarks/watched_program.h"
#include "testing/benchmark.h"
#include <QCoreApplication>
#include <QFile>

using namespace Qt::StringLiterals;

struct Starts {
    bool hasPage = false;
    std::vector<double> time;     // to the first frame
    std::vector<double> work;     // until then, on all processors
    std::vector<double> pageTime; // to the splash page, which an empty window lacks

    void add(const QStringList &command)
    {
        WatchedProgram program(command);
        program.waitForFirstFrame();
        time.push_back(program.age());
        work.push_back(program.processorTime());
        if (!hasPage) return;
        program.waitForFirstPage();
        pageTime.push_back(program.age());
    }
};

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    const TemporaryHome home;
    QFile settings(
        home.filePath(u"settings.json"_s)); // a server that refuses at once, and no name to look up
    if (!settings.open(QFile::WriteOnly)) return 1;
    settings.write(R"({"serverRoot": "https://127.0.0.1:1/"})");
    settings.close();

    const QString folder = application.applicationDirPath();
    const QStringList program{folder + u"/quorvan"_s, u"--settings"_s, settings.fileName()};
    const QStringList emptyWindow{folder + u"/empty_window"_s};
    Starts ours{.hasPage = true}, empty;
    Starts().add(program); // fills the caches
    for (int round = 0; round < 15; ++round) {
        ours.add(program);
        empty.add(emptyWindow);
    }
    printRatio("start to the first frame, against an empty window", median(ours.time), median(empty.time),
               1.15);
    printRatio("processor time until then, against the same", median(ours.work), median(empty.work));
    printRatio("start to the splash page, against an empty window", median(ours.pageTime), median(empty.time),
               1.85);
}

#include "testing/benchmark.h"
#include <QCoreApplication>
#include <QElapsedTimer>
#include <QFile>
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>
#include <algorithm>
#include <unistd.h>
#include <xcb/xcb.h>

// Starts the program and an empty Qt Quick window in turn on an empty, black display and watches for their
// white window.

static constexpr int rounds = 10;

struct Start {
    double milliseconds; // to the first frame
    double cpu;          // until then, all threads
    double memory;       // its share in MB, when it has come to rest
};

static bool windowIsSeen(xcb_connection_t *display)
{
    const xcb_window_t root = xcb_setup_roots_iterator(xcb_get_setup(display)).data->root;
    xcb_get_image_reply_t *image = xcb_get_image_reply(
        display, xcb_get_image(display, XCB_IMAGE_FORMAT_Z_PIXMAP, root, 60, 600, 1, 1, ~0U), nullptr);
    const bool white =
        image && (*reinterpret_cast<const quint32 *>(xcb_get_image_data(image)) & 0xFFFFFF) == 0xFFFFFF;
    std::free(image);
    return white;
}

static QByteArray processFile(const QProcess &process, const char *name)
{
    QFile file(QStringLiteral("/proc/%1/%2").arg(process.processId()).arg(QLatin1String(name)));
    return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
}

static double cpuMilliseconds(const QProcess &process)
{
    const QByteArray status = processFile(process, "stat");
    const QList<QByteArray> fields = status.mid(status.lastIndexOf(')') + 2).split(' ');
    return (fields.value(11).toDouble() + fields.value(12).toDouble()) * 1000 /
           static_cast<double>(sysconf(_SC_CLK_TCK));
}

static double megabytes(const QProcess &process)
{
    const QByteArray rollup = processFile(process, "smaps_rollup");
    return rollup.mid(rollup.indexOf("\nPss:") + 5).trimmed().split(' ').value(0).toDouble() / 1024;
}

static Start start(const QStringList &program, xcb_connection_t *display)
{
    while (windowIsSeen(display))
        QThread::msleep(10);
    QProcess process;
    process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    QElapsedTimer timer;
    timer.start();
    process.start(program.first(), program.mid(1));
    process.waitForStarted();
    while (!windowIsSeen(display)) {
        if (process.waitForFinished(0)) qFatal("%s ended without a window", qPrintable(program.first()));
        QThread::usleep(500);
    }
    Start start{static_cast<double>(timer.nsecsElapsed()) / 1e6, cpuMilliseconds(process), 0};
    QThread::sleep(2);
    start.memory = megabytes(process);
    process.terminate();
    process.waitForFinished();
    return start;
}

static double median(const QList<Start> &starts, double Start::*value)
{
    QList<double> values;
    for (const Start &start : starts)
        values.append(start.*value);
    std::sort(values.begin(), values.end());
    return values[values.size() / 2];
}

int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    const QTemporaryDir home;
    for (const char *folder :
         {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME", "XDG_RUNTIME_DIR"})
        qputenv(folder, home.path().toUtf8());
    xcb_connection_t *display = xcb_connect(nullptr, nullptr);

    QFile settings(home.filePath("settings.json")); // a server that refuses at once, and no name to look up
    if (!settings.open(QFile::WriteOnly)) return 1;
    settings.write(R"({"serverRoot": "https://127.0.0.1:1/"})");
    settings.close();

    const QString folder = application.applicationDirPath();
    const QStringList programs[] = {{folder + "/quorvan", "--settings", settings.fileName()},
                                    {folder + "/empty_window"}};
    QList<Start> starts[2];
    for (const QStringList &program : programs)
        start(program, display); // fills the caches
    for (int round = 0; round < rounds; ++round)
        for (int i : {0, 1})
            starts[i].append(start(programs[i], display));

    const auto print = [&](const char *what, double Start::*value) {
        printRatio(what, median(starts[0], value), median(starts[1], value));
    };
    print("first frame to an empty window's", &Start::milliseconds);
    print("processor time until then", &Start::cpu);
    print("memory at rest", &Start::memory);
}

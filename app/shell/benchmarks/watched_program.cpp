/*
 * Runs another program on an X display and measures it from outside. Pixels of the root window
 * tell what it has drawn, /proc tells what it has used, and sent events stand in for its user. The
 * constructor starts the clock and the process, the waits then poll the screen until a frame or a
 * page is there, and the destructor ends the process. Times are in milliseconds throughout, so
 * ages and processor times can be subtracted from one another.
 */
#include "shell/benchmarks/watched_program.h"
#include <QFile>
#include <QThread>
#include <memory>
#include <span>
#include <unistd.h>

TemporaryHome::TemporaryHome()
{
    // Programs inherit these through systemEnvironment(), so a TemporaryHome has to exist before
    // the first WatchedProgram is started.
    for (const char *folder :
         {"HOME", "XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_CACHE_HOME", "XDG_RUNTIME_DIR"})
        qputenv(folder, path().toUtf8());
}

// Replies of xcb are allocated with malloc and belong to the caller. A null reply may be wrapped
// too, as unique_ptr then calls no deleter.
template <typename Reply>
static auto owned(Reply *reply)
{
    return std::unique_ptr<Reply, decltype(&std::free)>(reply, &std::free);
}

// For the whole run: a display without connections begins anew, and drops whoever connects meanwhile.
static xcb_connection_t *const display = xcb_connect(nullptr, nullptr);

static xcb_window_t root()
{
    return xcb_setup_roots_iterator(xcb_get_setup(display)).data->root;
}

// Whether a line of the display is, from x to the right.
static bool isWhite(int16_t x, int16_t y, uint16_t length)
{
    const auto image = owned(xcb_get_image_reply(
        display, xcb_get_image(display, XCB_IMAGE_FORMAT_Z_PIXMAP, root(), x, y, length, 1, ~0U), nullptr));
    if (!image) return false;
    const std::span pixels(reinterpret_cast<const quint32 *>(xcb_get_image_data(image.get())), length);
    // The top byte of a pixel is padding or alpha, so 0x00FFFFFF and 0xFFFFFFFF both count as
    // white.
    return std::ranges::all_of(pixels, [](quint32 pixel) { return (pixel & 0xFFFFFF) == 0xFFFFFF; });
}

static bool isWindowShown()
{
    return isWhite(60, 600, 1);
}

WatchedProgram::WatchedProgram(const QStringList &command, const QStringList &environment)
{
    // A white window left over would pass for the first frame of this program, and its start would
    // seem to take no time.
    while (isWindowShown()) // that of the program before
        QThread::msleep(10);
    m_process.setEnvironment(QProcess::systemEnvironment() + environment);
    m_process.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    // Started before the process, so that age() includes the launch itself.
    m_started.start();
    m_process.start(command.first(), command.mid(1));
    m_process.waitForStarted();
}

WatchedProgram::~WatchedProgram()
{
    m_process.terminate();
    m_process.waitForFinished();
}

void WatchedProgram::waitUntil(bool (*isShown)())
{
    while (!isShown()) {
        // Zero makes this a glance: without an event loop, it is how QProcess gets to notice that
        // the program has ended.
        if (m_process.waitForFinished(0)) qFatal("%s ended too early", qPrintable(m_process.program()));
        QThread::usleep(500);
    }
}

void WatchedProgram::waitForFirstFrame()
{
    waitUntil(isWindowShown);
}

void WatchedProgram::waitForFirstPage()
{
    // A black display isn't white in the middle either, so the window has to be there as well.
    waitUntil([] { return isWindowShown() && !isWhite(550, 356, 200); });
}

QByteArray WatchedProgram::status(const char *file) const
{
    QFile status(QStringLiteral("/proc/%1/%2").arg(m_process.processId()).arg(QLatin1String(file)));
    return status.open(QFile::ReadOnly) ? status.readAll() : QByteArray();
}

double WatchedProgram::processorTime() const
{
    const QByteArray stat = status("stat");
    // The program's name stands in parentheses and may hold spaces, so counting starts behind the
    // last one. There, 11 and 12 are user and system time in ticks: 30 and 12 of them, at 100 a
    // second, make 420 ms.
    const QList<QByteArray> fields = stat.mid(stat.lastIndexOf(')') + 2).split(' ');
    return (fields.value(11).toDouble() + fields.value(12).toDouble()) * 1000 / double(sysconf(_SC_CLK_TCK));
}

double WatchedProgram::memory() const
{
    const QByteArray rollup = status("smaps_rollup");
    return rollup.mid(rollup.indexOf("\nRss:") + 5).trimmed().split(' ').value(0).toDouble() / 1024;
}

// A blinking cursor or an answer to a ping now and then is no work.
class Idleness {
public:
    explicit Idleness(const WatchedProgram &program) : m_program(program) {}

    bool isReached()
    {
        // Judges spans of at least two seconds, each against its own beginning: 150 ms of work in
        // one is rest, while 350 ms is not, and a new span begins.
        if (m_program.age() < m_since + 2000) return false;
        const double work = m_program.processorTime(), before = std::exchange(m_work, work);
        m_since = m_program.age();
        return work - before < 200;
    }

private:
    const WatchedProgram &m_program;
    double m_since = m_program.age();
    double m_work = m_program.processorTime();
};

void WatchedProgram::rest() const
{
    for (Idleness idleness(*this); !idleness.isReached();)
        QThread::msleep(10);
}

xcb_window_t WatchedProgram::window() const
{
    const auto tree = owned(xcb_query_tree_reply(display, xcb_query_tree(display, root()), nullptr));
    const xcb_window_t *windows = xcb_query_tree_children(tree.get());
    // Children come from the lowest to the topmost, so going backwards finds the visible window
    // that lies on top.
    for (int i = xcb_query_tree_children_length(tree.get()); i-- > 0;) {
        const auto attributes = owned(xcb_get_window_attributes_reply(
            display, xcb_get_window_attributes(display, windows[i]), nullptr));
        if (attributes && attributes->map_state == XCB_MAP_STATE_VIEWABLE) return windows[i];
    }
    qFatal("%s has no window", qPrintable(m_process.program()));
}

void WatchedProgram::send(xcb_window_t window, const auto &event)
{
    // With an empty mask the event goes to the client that created the window, whatever that has
    // selected.
    xcb_send_event(display, false, window, XCB_EVENT_MASK_NO_EVENT, reinterpret_cast<const char *>(&event));
    xcb_flush(display);
}

void WatchedProgram::type(const QByteArray &keys)
{
    static constexpr std::pair<char, xcb_keycode_t> others[] = {{'0', 19}, {'\t', 23}, {'\n', 36}, {' ', 65}};
    const xcb_window_t target = window();
    xcb_set_input_focus(display, XCB_INPUT_FOCUS_PARENT, target, XCB_CURRENT_TIME);
    for (const char key : keys) {
        const auto *other = std::ranges::find(others, key, &std::pair<char, xcb_keycode_t>::first);
        xcb_key_press_event_t event{};
        // The keys 1 to 9 have the codes 10 to 18, so '5' becomes 14. A character that is neither
        // a digit nor in the table would press some unrelated key.
        event.detail = other == std::end(others) ? xcb_keycode_t(key - '1' + 10) : other->second;
        // Keys are sent at once but dated at least 80 ms apart: three typed at an age of 1000 get
        // 1000, 1080 and 1160.
        event.time = m_keyTime = std::max(m_keyTime + 80, xcb_timestamp_t(age()));
        event.root = root();
        event.event = target;
        event.same_screen = true;
        for (const int type : {XCB_KEY_PRESS, XCB_KEY_RELEASE}) {
            event.response_type = uint8_t(type);
            send(target, event);
        }
    }
}

static xcb_atom_t atom(std::string_view name)
{
    const xcb_intern_atom_cookie_t asked =
        xcb_intern_atom(display, false, uint16_t(name.size()), name.data());
    return owned(xcb_intern_atom_reply(display, asked, nullptr))->atom;
}

double WatchedProgram::timeWithoutProcessor() const
{
    // The first thread has the id of its process. The second number in its schedstat is the time
    // spent waiting for a processor, in nanoseconds.
    const QByteArray name = "task/" + QByteArray::number(m_process.processId()) + "/schedstat";
    return status(name.constData()).split(' ').value(1).toDouble() / 1e6;
}

double WatchedProgram::longestStopUntilRest()
{
    // A ping is answered by a message to the root window, so this connection must listen there
    // before it sends one.
    const uint32_t answers = XCB_EVENT_MASK_STRUCTURE_NOTIFY;
    xcb_change_window_attributes(display, root(), XCB_CW_EVENT_MASK, &answers);
    xcb_client_message_event_t ping{.response_type = XCB_CLIENT_MESSAGE, .format = 32, .window = window()};
    ping.type = atom("WM_PROTOCOLS");
    ping.data.data32[0] = atom("_NET_WM_PING");
    ping.data.data32[2] = ping.window;

    double longest = 0;
    for (Idleness idleness(*this); !idleness.isReached(); QThread::msleep(1)) {
        const double waited = timeWithoutProcessor(), asked = age();
        send(ping.window, ping);
        while (age() < asked + 10'000) { // a window that has gone never answers
            const auto event = owned(xcb_poll_for_event(display));
            // The highest bit only marks an event as sent by a client, which these answers are.
            if (event && (event->response_type & 0x7F) == XCB_CLIENT_MESSAGE) break;
            if (!event) QThread::usleep(50);
        }
        // An answer after 50 ms, 20 of them spent waiting for a processor, counts as a stop of 30.
        longest = std::max(longest, age() - asked - (timeWithoutProcessor() - waited));
    }
    return longest;
}

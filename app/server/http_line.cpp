#include "server/http_line.h"
#include "core/pages/answer.h"
#include "core/smart_ssl_override.h"
#include <QCoreApplication>

static constexpr int mostLines = 6;

static std::vector<std::unique_ptr<HttpLine>> lines;
static QList<HttpLine *> unused; // the one that was used last comes first
static QList<Answer> waiting[2]; // by their use, for a line that is given back

static bool isOneFreeFor(HttpLine::Use use)
{
    const int taken = int(lines.size()) - int(unused.size());
    return taken < (use == HttpLine::Change ? mostLines : mostLines - 1);
}

HttpLine::HttpLine() : m_client(SmartSSLOverride::createHttpClient(nullptr))
{
    m_rest.setSingleShot(true);
    m_rest.callOnTimeout([this] {
        if (unused.contains(this)) m_client->clearConnectionCache();
    });
}

void HttpLine::mayRest(std::chrono::milliseconds limit)
{
    m_rest.start(limit);
    m_endOfRest = QDateTime::currentDateTimeUtc().addMSecs(limit.count());
}

bool HttpLine::isOpen() const
{
    return m_rest.isActive() && QDateTime::currentDateTimeUtc() < m_endOfRest;
}

QCoro::Task<HttpLine *> HttpLine::take(Use use)
{
    if (!isOneFreeFor(use)) {
        const Answer turn;
        waiting[use].append(turn);
        co_return (co_await turn).value<HttpLine *>();
    }
    if (!unused.isEmpty()) {
        HttpLine *line = unused.takeFirst();
        if (!line->isOpen()) line->m_client->clearConnectionCache();
        co_return line;
    }
    // Connections can't be closed any more when the application object is gone.
    if (lines.empty()) qAddPostRoutine([] { lines.clear(); });
    lines.emplace_back(new HttpLine);
    co_return lines.back().get();
}

void HttpLine::giveBack()
{
    unused.prepend(this);
    for (const Use use : {Change, Question}) {
        if (waiting[use].isEmpty() || !isOneFreeFor(use)) continue;
        unused.removeFirst();
        return waiting[use].takeFirst().give(QVariant::fromValue(this));
    }
}

bool HttpLine::allRest()
{
    return std::cmp_equal(unused.size(), lines.size());
}

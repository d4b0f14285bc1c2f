#include "server/lists/list_loader.h"
#include "server/in_background.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include <QPointer>

static void tell(QList<Answer> &waiting, bool came)
{
    for (const Answer &answer : std::exchange(waiting, {}))
        answer.give(came);
}

ListLoader::ListLoader(std::function<ListSource()> source, Reader read)
    : m_makeSource(std::move(source)),
      m_read(read)
{
}

ListLoader::~ListLoader()
{
    tell(m_waiting, false);
    tell(m_waitingNext, false);
}

QCoro::Task<bool> ListLoader::load()
{
    const ListSource source = m_makeSource();
    if (source.path.isEmpty()) co_return false;

    m_isQuiet = false;
    const QPointer<ListLoader> self = this;
    const int clears = m_clears;
    const Answer firstPage;
    m_waitingNext += firstPage;
    const bool isSameQuestion = answers(source);
    if (const bool isRepeated = loading() && isSameQuestion; !isRepeated || !m_hasRightOfWay) {
        if (!isSameQuestion) m_pagesShown = 0;
        m_source = source;
        m_session = Session::number();
        begin(isRepeated);
    }
    const bool came = (co_await firstPage).toBool();
    co_return (came && self && clears == m_clears);
}

void ListLoader::refreshQuietly()
{
    load();
    m_isQuiet = true;
}

bool ListLoader::answers(const ListSource &source) const
{
    return m_session == Session::number() && source.path == m_source.path &&
           source.parameters == m_source.parameters;
}

void ListLoader::begin(bool hasRightOfWay)
{
    m_hasRightOfWay = hasRightOfWay;
    m_waiting += std::exchange(m_waitingNext, {});
    m_readsTo = m_source.pages == ListSource::All ? INT_MAX : 1;
    if (m_source.pages == ListSource::AsFarAsRead) Q_EMIT readsAgain();
    fetch(1);
}

void ListLoader::keep(double part)
{
    m_readsTo = std::max(m_readsTo, int(std::ceil(std::clamp(part, 0., 1.) * m_pagesShown)));
}

void ListLoader::loadOnce()
{
    if (m_state == State::NotLoaded || m_state == State::Failed) retry();
}

void ListLoader::loadWhenBack()
{
    connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, this, [this] {
        if (m_state != State::NotLoaded && !m_wasLoaded) load();
    });
}

void ListLoader::loadMore()
{
    if (m_state == State::Loaded && m_hasMore) fetch(m_page + 1);
}

void ListLoader::retry()
{
    if (m_state == State::Failed && brokenOff())
        fetch(m_failedPage);
    else
        load();
}

void ListLoader::clear()
{
    ++m_newest;
    ++m_clears;
    tell(m_waiting, false);
    tell(m_waitingNext, false);
    m_state = State::NotLoaded;
    m_page = m_pagesShown = m_failedPage = 0;
    m_wasLoaded = m_isWhole = m_hasMore = false;
    m_failure.clear();
    if (!m_isTaking) dropRows();
    Q_EMIT stateChanged();
}

QCoro::Task<void> ListLoader::fetch(int page)
{
    // Asked again after each wait, and after each signal: whoever listens may load or clear.
    const auto counts = [self = QPointer(this), number = ++m_newest] {
        return self && self->m_newest == number;
    };
    const int session = Session::number();
    QCoro::Task<Reply> asked = ask(m_source, page);
    setState(State::Loading);
    const Reply reply = co_await asked;
    if (!counts()) co_return;

    const ListPage found = pageOf(m_source, page, reply);
    std::any rows;
    if (found.entries)
        rows = co_await inBackground(
            [read = m_read, entries = *found.entries, page] { return read(entries, page == 1); });
    if (!counts()) co_return;
    if (session != Session::number()) co_return clear();

    const bool came = rows.has_value();
    const bool goesOn = came && found.hasNext && page < m_readsTo;
    const Others others = !goesOn                             ? Others::Go
                          : m_source.pages == ListSource::All ? Others::Stay
                                                              : Others::StayBelow;
    if (came) takePage(std::move(rows), page, others);
    if (!counts()) co_return;

    if (came) {
        m_page = page;
        m_pagesShown = goesOn ? std::max(m_pagesShown, page) : page;
        m_hasMore = found.hasNext;
        m_wasLoaded = true;
        m_isWhole |= !m_hasMore;
    }
    m_failedPage = came ? 0 : page;
    m_failure = came ? QString() : reply.toQuestion().failure();
    tell(m_waiting, came);
    Q_EMIT answered(reply);
    if (!counts()) co_return;

    if (goesOn) {
        fetch(page + 1);
        co_return;
    }
    m_hasRightOfWay = false;
    if (m_isQuiet) m_failedPage = 0;
    setState(lastFailed() ? State::Failed : State::Loaded);
    if (counts() && !m_waitingNext.isEmpty()) begin(true);
}

// Whoever hears of the rows may empty the list. They are dropped when all have been told of.
void ListLoader::takePage(std::any rows, int page, Others others)
{
    const QPointer<ListLoader> self = this;
    const int clears = m_clears;
    m_isTaking = true;
    take(std::move(rows), page == 1, others);
    if (!self) return;
    m_isTaking = false;
    if (clears != m_clears) dropRows();
}

void ListLoader::setState(State state)
{
    m_state = state;
    Q_EMIT stateChanged();
}

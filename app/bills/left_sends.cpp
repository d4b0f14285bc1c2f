#include "bills/left_sends.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "server/session.h"

static constexpr std::chrono::milliseconds Pause = std::chrono::minutes(1);

void LeftSends::follow()
{
    if (!std::exchange(m_follows, true))
        QObject::connect(billList.operator->(), &ListLoader::answered, billList.operator->(),
                         [this] { goThrough(); });
    if (billList->wasLoaded()) goThrough();
}

static auto whatIsOpen()
{
    return std::pair(Session::number(), business->id());
}

QCoro::Task<void> LeftSends::goThrough()
{
    if (!billList->wasLoaded() || std::exchange(m_isAtIt, true)) co_return;
    qint64 next = Clock::now() + Pause.count();
    const auto open = whatIsOpen();
    const QList<Sent> left = m_left(business->id());
    for (const Sent &sent : left) {
        if (m_told.contains(sent.note.get())) continue;
        if (sent.note->settledFrom() > Clock::now())
            next = std::min(next, sent.note->settledFrom());
        else if (const std::optional<LeftNews> news = co_await sent.lookUp())
            tell(*news, sent.note.get());
    }
    m_isAtIt = false;
    if (open != whatIsOpen()) co_return co_await goThrough(); // its list may have come meanwhile
    if (!left.isEmpty()) goThroughAt(next);
}

void LeftSends::goThroughAt(qint64 hour)
{
    Clock::after(hour - Clock::now(), [this, alarm = ++m_alarm] {
        if (alarm == m_alarm) goThrough();
    });
}

// Nobody waits for it: a bill that is still open must not wait until its own user is done.
QCoro::Task<void> LeftSends::tell(LeftNews news, const SentNote *note)
{
    m_told.insert(note);
    const QVariant answer = co_await tellNews(news.words, news.isWanted);
    m_told.remove(note);
    if (answer.isValid()) news.settle(answer); // else not wanted any more, or the session has ended over it
}

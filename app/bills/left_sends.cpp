#include "bills/left_sends.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "server/session.h"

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
    qint64 next = 0;
    const auto open = whatIsOpen();
    const QList<Sent> left = m_left(business->id());
    for (const Sent &sent : left) {
        if (sent.settledFrom <= Clock::now())
            co_await sent.tell();
        else
            next = next ? std::min(next, sent.settledFrom) : sent.settledFrom;
    }
    m_isAtIt = false;
    if (open != whatIsOpen()) co_return co_await goThrough(); // its list may have come meanwhile
    if (next) Clock::after(next - Clock::now(), [this] { goThrough(); });
}

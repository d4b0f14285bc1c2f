#include "bills/left_sends.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include <QScopeGuard>

void LeftSends::follow()
{
    if (!std::exchange(m_follows, true))
        QObject::connect(billList.operator->(), &ListLoader::answered, billList.operator->(),
                         [this] { goThrough(); });
    if (billList->wasLoaded()) goThrough();
}

QCoro::Task<void> LeftSends::goThrough()
{
    if (!billList->wasLoaded() || std::exchange(m_isAtIt, true)) co_return;
    const auto end = qScopeGuard([this] { m_isAtIt = false; });
    while (true) {
        const QList<Sent> left = m_left(business->id());
        const auto next = std::ranges::min_element(left, {}, &Sent::settledFrom);
        if (next == left.end()) co_return;
        if (const qint64 wait = next->settledFrom - Clock::now(); wait > 0)
            co_return Clock::after(wait, [this] { goThrough(); });
        const Sent sent = *next;
        if (!co_await sent.tell()) co_return;
    }
}

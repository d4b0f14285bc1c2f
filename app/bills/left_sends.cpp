#include "bills/left_sends.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "core/pages/open_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/top_sheet.h"
#include <QCoroTimer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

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
    qint64 next = 0;
    const QList<Sent> left = m_left(business->id());
    for (const Sent &sent : left) {
        if (sent.settledFrom <= Clock::now())
            co_await sent.tell();
        else
            next = next ? std::min(next, sent.settledFrom) : sent.settledFrom;
    }
    m_isAtIt = false;
    if (next) Clock::after(next - Clock::now(), [this] { goThrough(); });
}

static bool isSomebodyAtWork()
{
    return OpenPage::anyHoldsUnsavedInput() || topSheet();
}

QCoro::Task<QVariant> tellNews(QVariantMap news, std::function<bool()> isWanted)
{
    while (isWanted() && isSomebodyAtWork())
        co_await QCoro::sleepFor(500ms);
    if (!isWanted()) co_return QVariant();
    news.insert({{u"iconName"_s, u"receipt_long"_s}, {u"confirm"_s, qsTr("ok")}, {u"cancel"_s, u""_s}});
    co_return co_await dialogs::childPopup(u"ConfirmSheet"_s, news);
}

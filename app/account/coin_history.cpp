#include "account/coin_history.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

static ListSource firstPage(bool onlyCount)
{
    return {.label = u"coin_history Api"_s,
            .path = u"common/get_coin_history"_s,
            .parameters = {{u"page"_s, 1}, {u"only_count"_s, onlyCount}},
            .rows = "results"};
}

CoinHistory::CoinHistory() : ServerList([this] { return firstPage(m_onlyCount); })
{
    connect(this, &ListLoader::answered, [this](const Reply &reply) {
        if (!lastFailed())
            m_coinHistoryModel = reply.as<CoinHistoryListModel>();
        else if (!reply.message().isEmpty())
            utils::showToast(failure());
    });
}

QCoro::Task<bool> CoinHistory::getcoin_history(bool onlyCount)
{
    // That a count came without entries must not look like an empty history.
    if (std::exchange(m_onlyCount, onlyCount) && !onlyCount && !count()) clear();
    return load();
}

void CoinHistory::reset()
{
    m_coinHistoryModel.reset();
    m_onlyCount = false;
    clear();
}

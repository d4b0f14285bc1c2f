#pragma once
#include "account/coin_history_list_model.h"
#include "core/provider.h"
#include "server/lists/server_list.h"

class CoinHistory;
inline constexpr Provider<CoinHistory> coinHistory;

// The user's coins: what he has, and the latest that he got or spent.
class CoinHistory : public QUORVAN_LIST(ServerList<CoinHistoryResult, &CoinHistoryResult::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(CoinHistory, coinHistory)

    QCoro::Task<bool> getcoin_history(bool onlyCount); // true: the balances without the entries

    const std::optional<CoinHistoryListModel> &coinHistoryModel() const { return m_coinHistoryModel; }
    int coinBalance() const { return m_coinHistoryModel ? m_coinHistoryModel->coinBalance.value_or(0) : 0; }

    void reset(); // the session has ended

private:
    CoinHistory();

    std::optional<CoinHistoryListModel> m_coinHistoryModel; // the last reply that succeeded
    bool m_onlyCount = false;
};

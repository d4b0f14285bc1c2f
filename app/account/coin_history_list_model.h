#pragma once
#include "server/record.h"

// Coins that the user got or spent.
struct CoinHistoryResult : Record<CoinHistoryResult> {
    Q_GADGET
    Q_PROPERTY(QString title READ title CONSTANT)
    Q_PROPERTY(QString photo READ photo CONSTANT)
    Q_PROPERTY(QString signedAmount READ signedAmount CONSTANT)
    Q_PROPERTY(bool isCredit READ isCredit CONSTANT)
public:
    // Who brought whom, when coins were earned by a referral.
    struct Meta : Record<Meta> {
        std::optional<int> referrerId;
        std::optional<int> referredUserId;

        void fields(Fields &json)
        {
            json("referrer_id", referrerId);
            json("referred_user_id", referredUserId);
        }
        bool operator==(const Meta &) const = default;
    };

    int id = 0;
    std::optional<int> userId;
    std::optional<int> amount;
    QString referenceId;
    std::optional<int> balanceAfter;
    QString description;
    std::optional<Meta> meta;
    QDateTime createdAt;
    QDateTime updatedAt;
    std::optional<int> type;
    std::optional<int> source;
    std::optional<int> status;
    QString mobileNo; // of the other one
    QJsonValue profilePhoto;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("user_id", userId);
        json.required("amount", amount);
        json("reference_id", referenceId);
        json("balance_after", balanceAfter);
        json("description", description);
        json("meta", meta);
        json("created_at", createdAt);
        json("updated_at", updatedAt);
        json("type", type);
        json("source", source);
        json("status", status);
        json("mobile_no", mobileNo);
        json("profile_photo", profilePhoto);
    }
    bool operator==(const CoinHistoryResult &) const = default;

    QString title() const { return mobileNo.isEmpty() ? description : description + " @" + mobileNo; }
    QString photo() const { return profilePhoto.toString(); }
    QString signedAmount() const
    {
        return (isCredit() ? u'+' : u'-') + QString::number(std::llabs(amount.value_or(0)));
    }
    bool isCredit() const { return type == 1; }
};

struct CoinHistoryPagination : Record<CoinHistoryPagination> {
    std::optional<int> page;
    std::optional<int> limit;
    std::optional<int> total;
    std::optional<int> totalPages;

    void fields(Fields &json)
    {
        json("page", page);
        json("limit", limit);
        json("total", total);
        json("total_pages", totalPages);
    }
};

struct CoinHistoryListModel : Record<CoinHistoryListModel> {
    std::optional<bool> status;
    QString message;
    QList<CoinHistoryResult> results;
    std::optional<int> coinBalance;
    std::optional<int> referCoinBalance; // the reward for one friend
    std::optional<CoinHistoryPagination> pagination;

    void fields(Fields &json)
    {
        json("status", status);
        json("message", message);
        json("results", results);
        json("coin_balance", coinBalance);
        json("refer_coin_Balance", referCoinBalance);
        json("pagination", pagination);
    }
};

#pragma once
#include "bills/bill_type.h"
#include "cart/save/sent_goods.h"
#include "server/sent_note.h"

class BillDraft;
struct BillTerms;

// What is kept of a closed bill, on the disk, too. If no answer comes, it is known by this in the bill list,
// and when it is typed again.
struct SentBill : Record<SentBill> {
    static SentBill of(const BillDraft &draft, const BillTerms &terms);

    int businessId = 0;
    BillType type = BillType::Sale;
    int partyId = 0;
    QString partyName;
    QString mobile; // by it the server may find a walk-in customer among the parties
    double totalAmount = 0;
    QList<SentGoods> goods;
    int refBillId = 0; // of a return: the original
    // The last bill before it. Nothing: that is not known, so none can be called new.
    std::optional<int> newestEarlier;
    // Than one of those. Some servers sort by date, so that it doesn't stand among the new ones.
    bool isOfEarlierDay = false;
    bool isHeldBack = false; // the server can't have it

    SentNote::Ref note; // lies on the disk as long as somebody keeps this

    void followEarlier(const BillTerms &terms); // it goes out now: those that are there are others

    QString goodsText() const;                   // "2 × Eggs, 1 × Salt"
    bool isForSame(const SentBill &other) const; // of the same type, customer and total
    bool isLike(const SentBill &other) const;    // and with the same goods

    void fields(Fields &json);
    bool operator==(const SentBill &) const = default;
};

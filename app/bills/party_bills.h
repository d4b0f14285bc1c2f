#pragma once
#include "bills/invoice_bill.h"
#include "business/business_list.h"
#include <array>

class SharedPages;

// The bills of one type that the selected business has with one party.
class BillBucket : public BusinessList<InvoiceBill, &InvoiceBill::id> {
public:
    BillBucket(int party, BillType type);

    // Like load(), from the pages of a question that is asked for several buckets.
    QCoro::Task<bool> loadFrom(std::shared_ptr<SharedPages> pages);
    void clear() override;

private:
    QCoro::Task<Reply> ask(const ListSource &source, int page) override;
    ListPage pageOf(const ListSource &source, int page, const Reply &reply) override;
    bool keeps(const InvoiceBill &bill) const override { return bill.billType == m_type; }

    const BillType m_type;
    std::shared_ptr<SharedPages> m_nextPages; // for the load that begins next
    std::shared_ptr<SharedPages> m_pages;     // of this one, until the last has come; null: it has its own
};

// The bills of one party, in a list for each type. They are loaded when asked for.
class PartyBills : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("BillList.ofParty() has them")
    Q_PROPERTY(ListLoader *sales READ sales CONSTANT)
    Q_PROPERTY(ListLoader *saleReturns READ saleReturns CONSTANT)
    Q_PROPERTY(ListLoader *purchases READ purchases CONSTANT)
    Q_PROPERTY(ListLoader *purchaseReturns READ purchaseReturns CONSTANT)
public:
    enum Side { Selling, Buying }; // the bills and their returns

    explicit PartyBills(int party);

    BillBucket *bucket(BillType type) { return &m_buckets[int(type) - 1]; }
    BillBucket *sales() { return bucket(BillType::Sale); }
    BillBucket *saleReturns() { return bucket(BillType::SaleReturn); }
    BillBucket *purchases() { return bucket(BillType::Purchase); }
    BillBucket *purchaseReturns() { return bucket(BillType::PurchaseReturn); }

    // In one question. Without `isRefresh` there is none for what has been loaded before.
    QCoro::Task<bool> getgetbilllist(BillType type, bool isRefresh = false);
    QCoro::Task<bool> getgetbilllist(Side side, bool isRefresh = false);

private:
    QCoro::Task<bool> load(QList<BillType> types, bool isRefresh);

    const int m_party;
    std::array<BillBucket, 4> m_buckets;
};

#pragma once
#include "bills/bill_item.h"
#include "stock/records/stock_list_datum.h"
#include <set>

struct ReturnBatchLine {
    int batchId = 0;
    QString batchNumber;
    QString unit;
    double price = 0; // without tax
    int billedQty = 0;
    int qty = 0;

    bool operator==(const ReturnBatchLine &) const = default;
};

struct ReturnImeiLine {
    int imeiId = 0;
    QString imeiNumber;
    bool selected = true;

    bool operator==(const ReturnImeiLine &) const = default;
};

// What comes back of one line of the original bill: never more than was billed.
struct ReturnLineItem {
    Q_GADGET
    Q_PROPERTY(int place MEMBER place CONSTANT)
    Q_PROPERTY(QString fullName READ fullName CONSTANT)
    Q_PROPERTY(QString unitName MEMBER unitName CONSTANT)
    Q_PROPERTY(bool isBatchTracked READ isBatchTracked CONSTANT)
    Q_PROPERTY(bool isImeiTracked READ isImeiTracked CONSTANT)
    Q_PROPERTY(QString billed READ billedText CONSTANT)
    Q_PROPERTY(QString returned READ returnedText CONSTANT)
    Q_PROPERTY(bool isRefused READ isRefused CONSTANT)
    Q_PROPERTY(QString price READ priceText CONSTANT)
    Q_PROPERTY(QString amount READ amountText CONSTANT)
    Q_PROPERTY(QVariantList batches READ shownBatches CONSTANT)
    Q_PROPERTY(QVariantList imeis READ shownImeis CONSTANT)
public:
    using Tracking = StockListDatum::Tracking;
    static constexpr int NoBatch = -1; // it is about the line's own quantity

    int place = 0; // among the bill's lines: a half and a full plate have the same stock id
    int stockId = 0;
    QString productName;
    QString variantName;
    QString unitName;
    double rate = 0; // without tax
    double gstPct = 0;
    double billedQty = 0;
    double qty = 0; // counts only without batches and serial numbers
    Tracking trackingType = Tracking::None;
    QList<ReturnBatchLine> batches;
    QList<ReturnImeiLine> imeis;
    // What was last typed there could not be taken, so what stands there was not meant: batches by their
    // place, or NoBatch.
    std::set<int> refused;

    // Without a quantity, all that was billed. Without a tracking, the line's own rows tell it.
    static ReturnLineItem fromBillItem(const BillItem &item, std::optional<double> quantity = {},
                                       std::optional<Tracking> tracking = {});

    bool isBatchTracked() const { return !batches.isEmpty(); }
    bool isImeiTracked() const { return !imeis.isEmpty(); }
    double effectiveReturnQty() const;
    double lineTotal() const; // with tax, as its rows will be stored

    // False: more was asked for than was billed, and it stays as it was. A fraction is the last step: 1,
    // 2, 2.5.
    bool setQty(double quantity);
    bool stepQty(int step);
    bool setBatchQty(int batch, int quantity);
    void refuseQty(int batch);
    // Of the whole line. Which batches or serial numbers it means, only their own fields can tell.
    bool setCount(int count);
    void refuseCount();
    bool isWhole() const; // all that was billed comes back
    bool isRefused() const { return refused.contains(NoBatch); }

    QString fullName() const { return fullProductName(productName, variantName); }
    QString billedText() const;
    QString returnedText() const;
    QString priceText() const; // these with tax
    QString amountText() const;
    QVariantList shownBatches() const;
    QVariantList shownImeis() const;

    bool operator==(const ReturnLineItem &) const = default;

private:
    double withTax(double price) const { return price * (gstPct / 100 + 1); }
};

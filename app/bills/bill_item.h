#pragma once
#include "server/record.h"

// One serial number of a line.
struct BillIMEIItem : Record<BillIMEIItem> {
    int imeiId = 0;
    QString imeiNumber;
    QString serialNumber;
    QString imeiStatus;
    QString warrantyExpiry;

    void fields(Fields &json);
};

// What a line has of one batch.
struct InvoiceBatch : Record<InvoiceBatch> {
    int batchId = 0;
    QString batchNumber;
    double batchQty = 0;
    double batchRate = 0; // without tax
    double gstAmount = 0; // these two of all that it has
    double totalAmount = 0;
    QString unitName;
    QString unitShortName;
    QDate mfgDate;
    QDate expiryDate;

    void fields(Fields &json);
};

// One line of a saved bill: a product in one unit at one rate.
struct BillItem : Record<BillItem> {
    int id = 0;
    int billId = 0;
    int stockId = 0; // 0: the server doesn't say which
    QString productName;
    QString variantName;
    QString sku;
    QString hsnCode;
    QString unitName;
    QString unitShortName;
    int isInventoryManage = 0;
    bool hasSizes = false; // the product is sold in several units
    QDateTime createdAt;
    QDateTime updatedAt;

    // One that the server has left out is reckoned from the others, else it is Money::unknown.
    double qty = 0;
    double rate = 0; // without tax
    double gstPct = 0;
    double gstAmount = 0;
    double totalAmount = 0; // with tax

    QList<BillIMEIItem> item;
    QList<InvoiceBatch> inovicebatch;

    void fields(Fields &json);

private:
    void reckonMissing();
};

// The server has a row for each batch and each serial number. Those of one product, unit and rate become one
// line, in the order in which they came. None: a row can't be read, and the other lines would not add up to
// the bill.
std::optional<QList<BillItem>> groupBillItemsByStockId(const QJsonArray &rows);

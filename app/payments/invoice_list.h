#pragma once
#include "business/business_list.h"

struct InvoiceListDatum : Record<InvoiceListDatum> {
    Q_GADGET
public:
    int id = 0;
    QString invoiceId;
    int selfUserId = 0;
    int toUserId = 0;
    int bussinessId = 0;
    QString customerName;
    QString customerMobileNo;
    QString customerAddress;
    QString totalAmount;
    QString gstRate;
    QString gstAmount;
    QString gstType;
    QString discountValue;
    QString orderId;
    QString discountType;
    QDate invoiceDate;
    QString invoiceTime;
    QString paymentMode;
    QString paymentStatus;
    QString paymentDate;
    QString utr;
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json);
    bool operator==(const InvoiceListDatum &) const = default;
};

// The invoices of the selected business, read after each payment. Screens show the BillList instead.
class InvoiceList : public BusinessList<InvoiceListDatum, &InvoiceListDatum::id> {
public:
    InvoiceList();

    QCoro::Task<bool> getInvoiceList() { return load(); }
};

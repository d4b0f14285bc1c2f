#pragma once
#include "payments/new_payment.h"
#include "server/in_doubt.h"
#include "server/record.h"

// What is kept of a payment that goes out, on the disk, too. If no answer comes, it is known by this on its
// bills, and when it is entered again.
struct SentPayment : Record<SentPayment> {
    int businessId = 0;
    int paymentMode = 0;
    QDate paymentDate;
    QString utr;
    QString remark;
    QList<NewPayment::Share> shares;

    SentNote::Ref note;

    static SentPayment of(const NewPayment &payment, int businessId);

    // Whatever the balances were: a form that has read them again sends the same payment with other ones.
    bool isLike(const SentPayment &other) const;
    // What was typed tells it from a second payment of the same amount.
    bool isNamedLike(const SentPayment &other) const;
    double sum() const;

    void fields(Fields &json);
    bool operator==(const SentPayment &) const = default;
};

inline InDoubt<SentPayment> paymentsInDoubt(QStringLiteral("payment"));

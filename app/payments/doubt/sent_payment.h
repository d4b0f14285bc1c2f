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

    enum Likeness {
        Other, // for other bills, or of other amounts
        Alike, // a second one of the same amounts, or the first entered again
        Same,  // the first, entered again
    };
    Likeness likenessTo(const SentPayment &earlier) const;
    bool isLike(const SentPayment &earlier) const { return likenessTo(earlier) != Other; }
    bool hasRoom() const; // no more is paid than the balances say
    double sum() const;

    void fields(Fields &json);
    bool operator==(const SentPayment &) const = default;
};

inline InDoubt<SentPayment> paymentsInDoubt(QStringLiteral("payment"));

#pragma once
#include "bills/bill.h"
#include "payments/doubt/sent_payment.h"

// What its bills say of a payment that got no answer.
struct PaymentSearch {
    enum Outcome {
        NotRead, // one of them could not be
        Booked,
        LooksBooked, // unless another till has booked the same: nothing typed tells them apart
        NotBooked,
        Unclear, // something has been paid on them since, but it can't be told by whom
    };
    Outcome outcome = NotRead;
    QList<Bill> bills;
    bool isTooMuch = false; // for what is due by now: the server books it no more

    bool isFound() const { return outcome == Booked || outcome == LooksBooked; }
};

QCoro::Task<PaymentSearch> findSentPayment(SentPayment sent);

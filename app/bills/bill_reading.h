#pragma once
#include "bills/get_bill.h"
#include "core/pages/answer.h"

// A saved bill on its way from the server, with its shop's settings beside it. It comes for all who wait for
// it, whoever of them has gone meanwhile.
class BillReading {
public:
    explicit BillReading(const QString &orderId);

    const QString &orderId() const { return m_orderId; }
    QCoro::Task<FetchedBill> bill() const;
    Answer settings() const { return m_settings; } // that they have come, or are not waited for any longer

private:
    QString m_orderId;
    Answer m_bill;
    Answer m_settings;
};

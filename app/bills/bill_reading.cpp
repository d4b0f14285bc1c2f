#include "bills/bill_reading.h"
#include "bills/figures/bill_settings.h"
#include "core/at_most.h"

static QCoro::Task<void> read(QString orderId, Answer bill)
{
    bill.give(QVariant::fromValue(co_await fetchBill(orderId)));
}

BillReading::BillReading(const QString &orderId) : m_orderId(orderId)
{
    tellEnd(BillSettings::refresh(), m_settings);
    read(orderId, m_bill);
}

QCoro::Task<FetchedBill> BillReading::bill() const
{
    const Answer bill = m_bill; // this may be gone by then
    co_return (co_await bill).value<FetchedBill>();
}

#include "cart/pieces/bill_date.h"
#include "dialogs/dialogs.h"
#include <QPointer>

using namespace Qt::StringLiterals;

BillDate::BillDate(BillDraft *draft, const QString &format) : QObject(draft), m_draft(draft), m_format(format)
{
    connect(&m_minute, &QTimer::timeout, this, &BillDate::changed);
    m_minute.start(std::chrono::minutes(1));
}

void BillDate::setPicked(QDate date)
{
    if (m_draft->locked()) return;
    m_picked = date == QDate::currentDate() ? QDate() : date;
    Q_EMIT changed();
}

QString BillDate::text() const
{
    return shown().toString(m_format);
}

QCoro::Task<void> BillDate::ask()
{
    if (m_draft->locked()) co_return;
    const QPointer self = this;
    const QVariant date = co_await dialogs::childbottomsheet(
        u"DatePicker"_s, {{u"date"_s, shown().toString(Qt::ISODate)},
                          {u"firstDate"_s, u"2015-08-01"_s},
                          {u"lastDate"_s, QDate::currentDate().toString(Qt::ISODate)}});
    if (self && date.isValid()) setPicked(date.toDate());
}

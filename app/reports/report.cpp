#include "reports/report.h"

using namespace Qt::StringLiterals;

// None: it can't be read.
template <typename Figures>
static std::optional<Report::Data> read(const QJsonValue &data)
{
    if (!data.isObject()) return Report::Data();
    return Figures::fromJson(data.toObject());
}

template <typename Figures>
QCoro::Task<bool> Report::load(QString label, Path *path, QDate endDate)
{
    if (!selectedBusiness() || !endDate.isValid()) co_return false;
    m_asked = label;
    QCoro::Task<Reply> asked = request(
        label, HttpMethod::get, path(selectedBusiness(), endDate.year(), endDate.toString(Qt::ISODate)));
    show(State::Loading);
    const Reply reply = co_await asked;
    if (reply.outcome() == Reply::Dropped || label != m_asked) co_return false;

    const bool succeeded = reply.succeeded("success") || reply.succeeded();
    const std::optional<Data> data = succeeded ? read<Figures>(reply.body().value(u"data")) : std::nullopt;
    data ? show(State::Loaded, *data) : show(State::Failed, {}, reply.failure());
    co_return data.has_value();
}

QCoro::Task<bool> Report::GetSaleReport(QDate endDate)
{
    return load<SaleReportData>(u"sale_report Api"_s, ApiEndPoints::sale_report, endDate);
}

QCoro::Task<bool> Report::GetPurchaseReport(QDate endDate)
{
    return load<PurchaseReportData>(u"purchase_report Api"_s, ApiEndPoints::purchase_report, endDate);
}

QCoro::Task<bool> Report::GetSaleReturnReport(QDate endDate)
{
    return load<SaleReturnReportData>(u"salereturn_report Api"_s, ApiEndPoints::salereturn_report, endDate);
}

QCoro::Task<bool> Report::GetPurchaseReturnReport(QDate endDate)
{
    return load<PurchaseReturnReportData>(u"purchasereturn_report Api"_s, ApiEndPoints::purchasereturn_report,
                                          endDate);
}

void Report::show(State state, Data data, const QString &failure)
{
    m_state = state;
    m_data = std::move(data);
    m_failure = failure;
    Q_EMIT changed();
}

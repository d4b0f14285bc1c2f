#include "reports/report.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

template <typename Figures>
static std::optional<Report::Data> read(const QJsonValue &data)
{
    if (!data.isObject()) return Report::Data();
    return Figures::fromJson(data.toObject());
}

static constexpr struct {
    const char16_t *label;
    QString (*path)(PathId business, PathId year, const QString &period);
    std::optional<Report::Data> (*read)(const QJsonValue &data); // none: it can't be read
} reports[] = {
    // in the order of Report::Kind
    {u"sale_report Api", ApiEndPoints::sale_report, read<SaleReportData>},
    {u"purchase_report Api", ApiEndPoints::purchase_report, read<PurchaseReportData>},
    {u"salereturn_report Api", ApiEndPoints::salereturn_report, read<SaleReturnReportData>},
    {u"purchasereturn_report Api", ApiEndPoints::purchasereturn_report, read<PurchaseReturnReportData>},
};

QCoro::Task<bool> Report::load(Kind kind, QDate endDate)
{
    if (!selectedBusiness() || !endDate.isValid()) co_return false;
    const auto &report = reports[kind];
    const QString path = report.path(selectedBusiness(), endDate.year(), endDate.toString(Qt::ISODate));
    m_kind = kind;
    m_endDate = endDate;
    QCoro::Task<Reply> asked = request(QString::fromUtf16(report.label), HttpMethod::get, path);
    show(State::Loading);
    const Reply reply = co_await asked;
    if (reply.outcome() == Reply::Dropped || kind != m_kind) co_return false;

    const bool succeeded = reply.succeeded("success") || reply.succeeded();
    const std::optional<Data> data = succeeded ? report.read(reply.body().value(u"data")) : std::nullopt;
    data ? show(State::Loaded, *data) : show(State::Failed, {}, reply.failure());
    co_return data.has_value();
}

void Report::show(State state, Data data, const QString &failure)
{
    m_state = state;
    m_data = std::move(data);
    m_failure = failure;
    Q_EMIT changed();
}

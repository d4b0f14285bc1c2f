#include "reports/page/report_page_state.h"
#include "core/translation_provider.h"
#include "dialogs/dialogs.h"
#include "reports/bodies/bodies.h"
#include "reports/bodies/wording.h"
#include <QPointer>

using namespace Qt::StringLiterals;

namespace {
struct PageKind {
    Report::Kind report;
    const char *title, *periodLabel, *periodText, *emptyText;
};
} // namespace

static PageKind kindOf(PageType type)
{
    switch (type) {
    case PageType::PurchaseReport:
        return {Report::Purchase, QT_TR_NOOP("reportpurchasetitle"), QT_TR_NOOP("reportpurchaseperiod"),
                QT_TR_NOOP("reportyearupto"), QT_TR_NOOP("reportnopurchases")};
    case PageType::SaleReturnReport:
        return {Report::SaleReturn, QT_TR_NOOP("reportreturntitle"), QT_TR_NOOP("reportpurchaseperiod"),
                QT_TR_NOOP("reportyearupto"), QT_TR_NOOP("reportnoreturns")};
    default:
        return {Report::Sale, QT_TR_NOOP("reportsaletitle"), QT_TR_NOOP("reportperiod"),
                QT_TR_NOOP("reportupto"), QT_TR_NOOP("reportnosales")};
    }
}

static ReportBody bodyOf(const Report &report)
{
    if (const auto *sales = report.data<SaleReportData>()) return saleReportBody(*sales);
    if (const auto *purchases = report.data<PurchaseReportData>()) return purchaseReportBody(*purchases);
    if (const auto *returns = report.data<SaleReturnReportData>()) return saleReturnReportBody(*returns);
    return {};
}

ReportPageState::ReportPageState(QObject *parent) : QObject(parent)
{
    connect(&m_report, &Report::changed, this, &ReportPageState::changed);
    connect(translationProvider.operator->(), &TranslationProvider::changed, this, &ReportPageState::changed);
}

QString ReportPageState::title() const
{
    return qsTr(kindOf(m_pageType).title);
}

QString ReportPageState::periodLabel() const
{
    return qsTr(kindOf(m_pageType).periodLabel);
}

QString ReportPageState::periodText() const
{
    return qsTr(kindOf(m_pageType).periodText,
                {{"year", m_endDate.year()}, {"date", wording::fmtDisplayDate(m_endDate)}});
}

QStringList ReportPageState::tabs() const
{
    if (m_pageType != PageType::SaleReturnReport) return {};
    return {qsTr("reportallreturns"), qsTr("reporttoday"), qsTr("reportcashrefunds"),
            qsTr("reportcreditnotes"), qsTr("reportdebitnotes")};
}

QVariantList ReportPageState::body() const
{
    QVariantList parts;
    for (const ReportPart &part : bodyOf(m_report))
        if (!part.blocks.isEmpty()) parts += QVariant::fromValue(part);
    return parts;
}

QString ReportPageState::emptyText() const
{
    return qsTr(kindOf(m_pageType).emptyText);
}

void ReportPageState::fetchReport()
{
    m_report.load(kindOf(m_pageType).report, m_endDate);
}

QCoro::Task<void> ReportPageState::askEndDate()
{
    const QPointer self = this;
    const QVariant date = co_await dialogs::childbottomsheet(
        u"DatePicker"_s, {{u"title"_s, qsTr("reportenddate")},
                          {u"date"_s, m_endDate.toString(Qt::ISODate)},
                          {u"firstDate"_s, u"2020-01-01"_s},
                          {u"lastDate"_s, QDate::currentDate().toString(Qt::ISODate)}});
    if (!self || !date.isValid()) co_return;
    m_endDate = date.toDate();
    fetchReport();
}

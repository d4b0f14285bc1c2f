/*
 * Serves the page of whichever report m_pageType names. kindOf gives the loader, the maker of the
 * body and the keys of the texts for that type, and the getters ask it anew on each call.
 * fetchReport starts the loader with the end date; once Report tells of a change, changed goes out
 * and QML reads all properties again, the body among them. The page type has to be set to one of
 * the three reports before a getter or fetchReport is called.
 */
#include "reports/page/report_page_state.h"
#include "core/translation_provider.h"
#include "dialogs/dialogs.h"
#include "reports/bodies/bodies.h"
#include "reports/bodies/wording.h"
#include <QPointer>

using namespace Qt::StringLiterals;

namespace {
// All in which the page of one report differs from that of another.
struct ReportKind {
    // A member of Report, to be called on the page's own m_report.
    QCoro::Task<bool> (Report::*load)(QDate endDate);
    ReportBody (*body)(const Report &report);
    const char *title, *periodLabel, *emptyText;
    QList<const char *> tabs = {};
};
} // namespace

// The maker is a template argument, so that reports with different figures all give a function of
// the same type, which fits ReportKind::body. Without figures of this type the body is empty.
template <typename Figures, ReportBody (*make)(const Figures &)>
static ReportBody body(const Report &report)
{
    const Figures *figures = report.data<Figures>();
    return figures ? make(*figures) : ReportBody();
}

// Without a default label the compiler can warn of a page type that was added but not handled
// here. The types that break out reach Q_UNREACHABLE, which is undefined behaviour, so callers
// must pass a report's type. The texts are only marked here; the getters translate them.
static ReportKind kindOf(PageType type)
{
    // clang-format off
    switch (type) {
    case PageType::SaleReport:
        return {&Report::GetSaleReport, body<SaleReportData, saleReportBody>,
                QT_TR_NOOP("reportsaletitle"), QT_TR_NOOP("reportperiod"),
                QT_TR_NOOP("reportnosales")};
    case PageType::PurchaseReport:
        return {&Report::GetPurchaseReport, body<PurchaseReportData, purchaseReportBody>,
                QT_TR_NOOP("reportpurchasetitle"), QT_TR_NOOP("reportpurchaseperiod"),
                QT_TR_NOOP("reportnopurchases")};
    case PageType::SaleReturnReport:
        return {&Report::GetSaleReturnReport, body<SaleReturnReportData, saleReturnReportBody>,
                QT_TR_NOOP("reportreturntitle"), QT_TR_NOOP("reportpurchaseperiod"),
                QT_TR_NOOP("reportnoreturns"),
                {QT_TR_NOOP("reportallreturns"), QT_TR_NOOP("reporttoday"), QT_TR_NOOP("reportcashrefunds"),
                 QT_TR_NOOP("reportcreditnotes"), QT_TR_NOOP("reportdebitnotes")}};
    case PageType::POS:
    case PageType::SalesInvoice:
    case PageType::PurchaseInvoice:
        break; // no reports
    }
    // clang-format on
    Q_UNREACHABLE();
}

ReportPageState::ReportPageState(QObject *parent) : QObject(parent)
{
    connect(&m_report, &Report::changed, this, &ReportPageState::changed);
    // The getters translate at each call, so after a change of language QML only has to read them
    // again.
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
    return qsTr("reportyearupto", {{"year", m_endDate.year()}, {"date", wording::fmtDisplayDate(m_endDate)}});
}

QStringList ReportPageState::tabs() const
{
    QStringList tabs;
    for (const char *tab : kindOf(m_pageType).tabs)
        tabs += qsTr(tab);
    return tabs;
}

QVariantList ReportPageState::body() const
{
    QVariantList parts;
    // A part without blocks is left out, or its heading would stand over nothing.
    for (const ReportPart &part : kindOf(m_pageType).body(m_report))
        if (!part.blocks.isEmpty()) parts += QVariant::fromValue(part);
    return parts;
}

QString ReportPageState::emptyText() const
{
    return qsTr(kindOf(m_pageType).emptyText);
}

void ReportPageState::fetchReport()
{
    // A picked earlier day is kept, as m_followsToday is then false.
    if (m_followsToday) m_endDate = QDate::currentDate(); // the page may have been open overnight
    (m_report.*kindOf(m_pageType).load)(m_endDate);
}

QCoro::Task<void> ReportPageState::askEndDate()
{
    // The page may be closed while the sheet is open. The coroutine then resumes without its
    // object, and any use of a member would touch freed memory.
    const QPointer self = this;
    const QVariant date = co_await dialogs::childbottomsheet(
        u"DatePicker"_s, {{u"title"_s, qsTr("reportenddate")},
                          {u"date"_s, m_endDate.toString(Qt::ISODate)},
                          {u"firstDate"_s, u"2020-01-01"_s},
                          {u"lastDate"_s, QDate::currentDate().toString(Qt::ISODate)}});
    // A sheet that gave no date changes nothing and loads nothing.
    if (!self || !date.isValid()) co_return;
    m_endDate = date.toDate();
    // Picking today makes the date move on with the calendar again; picking yesterday holds it
    // there for later fetches.
    m_followsToday = m_endDate == QDate::currentDate();
    fetchReport();
}

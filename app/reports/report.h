#pragma once
#include "business/business_part.h"
#include "reports/records/purchase_report.h"
#include "reports/records/return_reports.h"
#include "reports/records/sale_report.h"
#include "server/api_end_points.h"
#include <QtQml/qqmlregistration.h>
#include <variant>

// One report of the selected business, from the start of a year up to a day. It belongs to its page. There
// are figures only while it is Loaded, and they are those of the newest question:
//
//     if (co_await m_report.GetSaleReport(day)) ... m_report.data<SaleReportData>()
class Report : public QObject, public BusinessPart {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(State state READ state NOTIFY changed)
    Q_PROPERTY(QString failure READ failure NOTIFY changed)
public:
    enum class State { NotLoaded, Loading, Loaded, Failed };
    Q_ENUM(State)
    using Data = std::variant<std::monostate, SaleReportData, PurchaseReportData, SaleReturnReportData,
                              PurchaseReturnReportData>;

    explicit Report(QObject *parent = nullptr) : QObject(parent) {}

    // False also when a newer question or another business has taken its place. They tell the user nothing.
    QCoro::Task<bool> GetSaleReport(QDate endDate);
    QCoro::Task<bool> GetPurchaseReport(QDate endDate);
    QCoro::Task<bool> GetSaleReturnReport(QDate endDate);
    QCoro::Task<bool> GetPurchaseReturnReport(QDate endDate);
    void clear() override { show(State::NotLoaded); }

    State state() const { return m_state; }
    QString failure() const { return m_failure; } // the words for it, if there are any

    // Good until the next change. None also when it is Loaded, and the server has nothing for the period.
    template <typename Figures>
    const Figures *data() const
    {
        return std::get_if<Figures>(&m_data);
    }

Q_SIGNALS:
    void changed();

private:
    using Path = QString(PathId business, PathId year, const QString &period);

    template <typename Figures>
    QCoro::Task<bool> load(QString label, Path *path, QDate endDate);
    void show(State state, Data data = {}, const QString &failure = {});

    QString m_asked; // the label of the newest question
    State m_state = State::NotLoaded;
    Data m_data;
    QString m_failure;
};

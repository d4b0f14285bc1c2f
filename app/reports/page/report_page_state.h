#pragma once
#include "core/pages/page_kinds.h"
#include "reports/blocks/report_block.h"
#include "reports/report.h"

// The page of one report: its words, its end date, and the body that is made of the server's figures.
class ReportPageState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PageTypes::PageType pageType MEMBER m_pageType NOTIFY changed)
    Q_PROPERTY(QString title READ title NOTIFY changed)
    Q_PROPERTY(QString periodLabel READ periodLabel NOTIFY changed)
    Q_PROPERTY(QString periodText READ periodText NOTIFY changed)
    Q_PROPERTY(QStringList tabs READ tabs NOTIFY changed)
    Q_PROPERTY(Report *report READ report CONSTANT)
    Q_PROPERTY(QVariantList body READ body NOTIFY changed)
    Q_PROPERTY(QString emptyText READ emptyText NOTIFY changed)
public:
    explicit ReportPageState(QObject *parent = nullptr);

    QString title() const;
    QString periodLabel() const;
    QString periodText() const;
    QStringList tabs() const;
    Report *report() { return &m_report; }
    QVariantList body() const; // of ReportPart; empty without figures
    QString emptyText() const;

    Q_INVOKABLE void fetchReport();
    Q_INVOKABLE void changePeriod() { askEndDate(); }

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> askEndDate();

    PageType m_pageType = {};
    QDate m_endDate = QDate::currentDate();
    bool m_followsToday = true; // nobody has picked an earlier day
    Report m_report{this};
};

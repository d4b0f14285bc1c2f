#pragma once
#include "bills/invoice_bill.h"
#include "core/lists/row_list.h"
#include "parties/due_party_list.h"
#include <QTimer>

// One row of the dashboard, of whatever kind.
struct DashboardRowData {
    Q_GADGET
    Q_PROPERTY(int kind MEMBER kind CONSTANT)
    Q_PROPERTY(QVariant shown READ shown CONSTANT)
public:
    qint64 key = 0;
    int kind = 0;
    std::variant<std::monostate, DuePartyListDatum, InvoiceBill> record;

    QVariant shown() const; // a bill's card, or {party, name, contactNumber, amount}
    bool operator==(const DashboardRowData &) const = default;
};

// Quick actions, dues and bills as one list, so that only the rows in view are made, and only those that have
// changed are drawn again.
class DashboardRows : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *model READ model CONSTANT)
    Q_PROPERTY(bool showsAllBills READ showsAllBills NOTIFY arranged) // and not only the first few
public:
    enum Kind { Actions, DuesHeading, DuesState, Due, BillsHeading, BillsState, Bill };
    Q_ENUM(Kind)

    explicit DashboardRows(QObject *parent = nullptr);

    RowList<DashboardRowData, &DashboardRowData::key> *model() { return &m_rows; }

    bool showsAllBills() const;

    // The next row in this direction that takes the keyboard; at the end, the same.
    Q_INVOKABLE int stopAfter(int row, int step) const;

Q_SIGNALS:
    void arranged();

private:
    void follow(ListLoader *list);
    void arrange();

    RowList<DashboardRowData, &DashboardRowData::key> m_rows;
    QTimer m_soon; // a list tells its changes one by one
};

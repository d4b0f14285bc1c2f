#pragma once
#include "core/lists/row_list.h"
#include "restaurant/floor/table_group.h"
#include <QCoroTask>
#include <QTimer>

// A guest who has sent lines.
struct RunningOrder {
    Q_GADGET
    Q_PROPERTY(int guestId MEMBER guestId CONSTANT)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
public:
    int guestId = 0;
    QString title;
    bool operator==(const RunningOrder &) const = default;
};

// What the floor shows, and what a waiter does there.
class FloorState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *groups READ groups CONSTANT)
    Q_PROPERTY(RowListModel *orders READ orders CONSTANT)
    Q_PROPERTY(QString miniTab READ miniTab NOTIFY miniTabChanged) // "floor" or "running"
    Q_PROPERTY(QString tableFilter MEMBER m_tableFilter NOTIFY tableFilterChanged)
    Q_PROPERTY(bool isGridView MEMBER m_isGridView NOTIFY isGridViewChanged)
    Q_PROPERTY(int selectedGuestId READ selectedGuestId NOTIFY selectedGuestIdChanged)
public:
    explicit FloorState(QObject *parent = nullptr);

    // Only the one that is shown follows.
    RowListModel *groups() { return &m_groups; }
    RowListModel *orders() { return &m_orders; }

    QString miniTab() const { return m_miniTab; }
    Q_INVOKABLE void switchMiniTab(const QString &miniTab);

    int selectedGuestId() const; // whose order is open; 0: nobody's
    Q_INVOKABLE void selectSubBill(int guestId);

    // Each asks first. A new guest's order opens.
    Q_INVOKABLE void addGuest(int tableId) { seat(tableId); }
    Q_INVOKABLE void removeGuest(int guestId);
    Q_INVOKABLE void mergeTables(int tableId);
    Q_INVOKABLE void unmergeTable(int tableId);

Q_SIGNALS:
    void miniTabChanged();
    void tableFilterChanged();
    void isGridViewChanged();
    void selectedGuestIdChanged();

private:
    void look();
    QCoro::Task<void> seat(int tableId);
    void openOrderPane(int guestId);

    QString m_miniTab = QStringLiteral("floor");
    QString m_tableFilter = QStringLiteral("all");
    bool m_isGridView;
    QTimer m_moreCards;
    RowList<TableGroup, &TableGroup::primaryId> m_groups{this};
    RowList<RunningOrder, &RunningOrder::guestId> m_orders{this};
};

#pragma once
#include "core/lists/row_list.h"
#include "restaurant/records/table_guest.h"

// The guests of one table, as a model whose rows stay through reloads.
//
//     TableWatch { id: watch; tableId: card.tableId }
//     Repeater { model: watch.guests }
class TableWatch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int tableId READ tableId WRITE setTableId NOTIFY tableIdChanged)
    Q_PROPERTY(RowListModel *guests READ guests CONSTANT)
public:
    explicit TableWatch(QObject *parent = nullptr);

    int tableId() const { return m_tableId; }
    void setTableId(int tableId);
    RowListModel *guests() { return &m_guests; }

Q_SIGNALS:
    void tableIdChanged();

private:
    void look();

    int m_tableId = 0;
    RowList<TableGuest, &TableGuest::id> m_guests{this};
};

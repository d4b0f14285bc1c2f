#pragma once
#include "core/lists/row_list.h"
#include "restaurant/records/table_guest.h"

// One guest, and his sent lines as a model whose rows stay through reloads.
//
//     GuestWatch { id: watch; guestId: pane.guestId }
//     Repeater { model: watch.lines }
class GuestWatch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int guestId READ guestId WRITE setGuestId NOTIFY guestIdChanged)
    Q_PROPERTY(RowListModel *lines READ lines CONSTANT)
    Q_PROPERTY(TableGuest guest READ guest NOTIFY changed)
    Q_PROPERTY(int tableId READ tableId NOTIFY changed)
    Q_PROPERTY(bool hasLeft READ hasLeft NOTIFY changed)
public:
    explicit GuestWatch(QObject *parent = nullptr);

    int guestId() const { return m_guestId; }
    void setGuestId(int guestId);
    RowListModel *lines() { return &m_lines; }
    const TableGuest &guest() const { return m_seen.guest; } // an empty one while he is not on the floor
    int tableId() const { return m_seen.tableId; }
    bool hasLeft() const { return m_seen.hasLeft; } // the tables are known, and he is at none

Q_SIGNALS:
    void guestIdChanged();
    void changed();

private:
    void look();

    struct Seen {
        TableGuest guest;
        int tableId = 0;
        bool hasLeft = false;
        bool operator==(const Seen &) const = default;
    };
    int m_guestId = 0;
    Seen m_seen;
    RowList<KitchenDisplayItem, &KitchenDisplayItem::id> m_lines{this};
};

#pragma once
#include "restaurant/floor/restrotable_datum.h"
#include "restaurant/kitchen/sent_tickets.h"
#include "restaurant/live_list.h"
#include <QSet>

// The tables of the selected business, with their guests and running bills. A guest has left when that was
// done here or told by another device, or when two answers in a row don't have him.
class TableList : public QUORVAN_LIST(LiveList<TableList, RestrotableDatum>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    TableList();

    QCoro::Task<bool> RestroTableList(bool silent = false); // silent: a failure is not told

    QList<TableGuest> guests() const;
    const RestrotableDatum *tableOf(int guestId) const;
    const TableGuest *guest(int guestId) const;

    // What the server has done already.
    void seat(int tableId, const TableGuest &guest);
    void removeGuests(const GuestTest &leaves);
    void markBillRequested(int guestId);
    void add(const SentTicket &ticket);
    void setMergeGroup(const QList<int> &tableIds, std::optional<int> group);

Q_SIGNALS:
    void changed();

private:
    QString failureWords() const override;
    void doubt() override;

    QList<RestrotableDatum> m_shown; // as all were last told
    QSet<int> m_missing;             // guests who are shown though the last answer didn't have them
};

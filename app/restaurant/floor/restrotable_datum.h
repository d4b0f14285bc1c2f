#pragma once
#include "restaurant/records/table_guest.h"
#include "restaurant/records/table_head.h"

// A table of the floor. A screen lists its guests through a TableWatch.
struct RestrotableDatum : TableHead, Record<RestrotableDatum> {
    Q_GADGET
    Q_PROPERTY(int usedSeats MEMBER usedSeats CONSTANT)
    Q_PROPERTY(int availableSeats MEMBER availableSeats CONSTANT)
    Q_PROPERTY(QString uiStatus READ uiStatus CONSTANT)
public:
    int usedSeats = 0;
    int availableSeats = 0;
    QList<TableGuest> guests;

    // "available", "occupied", "split" (several guests), "reserved", "cleaning" or "out_of_service"
    QString uiStatus() const;
    const TableGuest *guest(int guestId) const;

    void seat(const TableGuest &guest, qsizetype place = std::numeric_limits<qsizetype>::max());
    void removeGuests(const GuestTest &leaves);

    void fields(Fields &json);
    bool operator==(const RestrotableDatum &) const = default;

private:
    void takeSeats(int seats);
};

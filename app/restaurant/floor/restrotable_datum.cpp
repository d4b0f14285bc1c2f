#include "restaurant/floor/restrotable_datum.h"
#include "stock/finding/found.h"

using namespace Qt::StringLiterals;

enum Status { Available = 1, HasGuests, Reserved, Cleaning, OutOfService };

void RestrotableDatum::fields(Fields &json)
{
    TableHead::fields(json);
    json("usedSeats", usedSeats);
    json("availableSeats", availableSeats);
    if (json.isReading() && !capacity) capacity = usedSeats + availableSeats; // a guest can still be seated
    json("guests", guests);
}

QString RestrotableDatum::uiStatus() const
{
    switch (status) {
    case Available:
        return u"available"_s;
    case Reserved:
        return u"reserved"_s;
    case Cleaning:
        return u"cleaning"_s;
    case OutOfService:
        return u"out_of_service"_s;
    default:
        return guests.isEmpty() ? u"available"_s : guests.size() == 1 ? u"occupied"_s : u"split"_s;
    }
}

const TableGuest *RestrotableDatum::guest(int guestId) const
{
    return found(guests, &TableGuest::id, guestId);
}

void RestrotableDatum::seat(const TableGuest &newGuest, qsizetype place)
{
    if (guest(newGuest.id)) return;
    guests.insert(std::min(place, guests.size()), newGuest);
    status = HasGuests;
    takeSeats(newGuest.seats);
}

void RestrotableDatum::removeGuests(const GuestTest &leaves)
{
    for (const TableGuest &guest : std::as_const(guests))
        if (leaves(guest)) takeSeats(-guest.seats);
    guests.removeIf(leaves);
}

// At merged tables a guest may take more seats than his own table has.
void RestrotableDatum::takeSeats(int seats)
{
    usedSeats = std::max(0, usedSeats + seats);
    availableSeats = std::max(0, capacity - usedSeats);
}

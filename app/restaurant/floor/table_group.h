#pragma once
#include "restaurant/floor/restrotable_datum.h"

// Tables that are merged into one, or a table by itself.
struct TableGroup {
    Q_GADGET
    Q_PROPERTY(int tableId READ id CONSTANT)
    Q_PROPERTY(QString name READ mergedDisplayName CONSTANT)
    Q_PROPERTY(QString uiStatus READ uiStatus CONSTANT)
    Q_PROPERTY(int capacity READ capacity CONSTANT)
    Q_PROPERTY(int freeSeats READ freeSeats CONSTANT)
    Q_PROPERTY(bool takesGuests READ takesGuests CONSTANT)
    Q_PROPERTY(QVariantList tableIds READ tableIds CONSTANT)
public:
    int primaryId = 0;
    QList<RestrotableDatum> members; // by id

    int id() const { return primaryId; }
    QString mergedDisplayName() const;
    QString uiStatus() const;
    int capacity() const;
    int freeSeats() const;
    bool takesGuests() const; // also a reserved table, and one that is being cleaned
    QVariantList tableIds() const;
    bool passes(const QString &tableFilter) const; // "all", "available" or "occupied"
    bool operator==(const TableGroup &) const = default;
};

QList<TableGroup> groupsOf(const QList<RestrotableDatum> &tables); // each where its first table stands

#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Seats the guest of an AddGuestSheet, whose answer is his id, or 0 if it has not come.
class GuestForm : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    Q_INVOKABLE void submit(int tableId, int seats, const QString &label) { seat(tableId, seats, label); }

private:
    QCoro::Task<void> seat(int tableId, int seats, QString label);
};

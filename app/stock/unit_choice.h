#pragma once
#include <QCoroTask>
#include <QObject>
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

// Saves the ticks of the page of units, which then closes and answers with the ticked units.
class UnitChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    Q_INVOKABLE void submit(const QVariantMap &changes) { save(changes); } // by unit id; the others stay

private:
    QCoro::Task<void> save(QVariantMap changes);
};

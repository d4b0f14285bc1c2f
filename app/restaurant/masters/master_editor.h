#pragma once
#include <QObject>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

// What the masters' pages and forms do with tables and menu labels.
class MasterEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    // An id of 0 makes a new one. A form closes when it is saved; deleting asks first.
    Q_INVOKABLE void saveTable(int id, const QString &name, const QString &code, int seats);
    Q_INVOKABLE void deleteTable(int id, const QString &name);
    Q_INVOKABLE void saveLabel(int id, const QString &name, const QVariantMap &ticks);
    Q_INVOKABLE void deleteLabel(int id, const QString &name);

    // `ticks`: what has been changed, by product id; the other products stay.
    Q_INVOKABLE QList<int> productsOf(int labelId, const QVariantMap &ticks) const;
    Q_INVOKABLE int productOf(int stockId) const;
};

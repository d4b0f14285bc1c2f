#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// The way from a card to its bill.
class SavedBills : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    // A bill is open only once. The stack knows that, not the card, which goes when it is scrolled away.
    Q_INVOKABLE static void openInvoice(const QString &orderId);
};

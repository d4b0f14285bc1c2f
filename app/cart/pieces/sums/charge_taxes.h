#pragma once
#include "business/home_provider.h"

// The GST slabs that a charge can be given. They are loaded if they are not there.
class ChargeTaxes : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariantList slabs READ slabs NOTIFY changed) // {id, label}
public:
    explicit ChargeTaxes(QObject *parent = nullptr);

    QVariantList slabs() const;
    Q_INVOKABLE GstSlab slab(int id) const; // an empty one for 0

Q_SIGNALS:
    void changed();
};

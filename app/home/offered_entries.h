#pragma once
#include "business/pos_entries.h"
#include <QObject>

// The entries that this device may use for the selected business, as the dashboard and the menu show them.
class OfferedEntries : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QVariant invoiceCard READ invoiceCard NOTIFY changed) // an entry, or nothing
    Q_PROPERTY(QVariantList quickActions READ quickActions NOTIFY changed)
    Q_PROPERTY(QVariantList sections READ sections NOTIFY changed) // {title, entries}, none of them empty
public:
    explicit OfferedEntries(QObject *parent = nullptr);

    QVariant invoiceCard() const { return at(PosEntry::Place::InvoiceCard).value(0); }
    QVariantList quickActions() const { return at(PosEntry::Place::QuickAction); }
    QVariantList sections() const;

    Q_INVOKABLE static void open(const QVariant &entry);

Q_SIGNALS:
    void changed();

private:
    void follow();
    QVariantList at(PosEntry::Place place) const;

    QList<PosEntry> m_entries;
};

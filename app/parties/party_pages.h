#pragma once
#include "parties/due_party_list.h"

// The way from a party's row to its ledger, which is open only once.
class PartyPages : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    Q_INVOKABLE static void openLedger(const DuePartyListDatum &party);
};

#pragma once
#include "parties/party_list_datum.h"
#include <QCoroTask>

// Asks who a walk-in customer is, and gives the party for the bill: a known one, or `walkIn` with the name
// and number that were typed. Every way out of the sheet but its "Save" leaves `walkIn` as it is. The sheet
// goes with the page of `asker`.
QCoro::Task<PartyListDatum> askWalkInDetails(PartyListDatum walkIn, QObject *asker);

// The number and name in that sheet. Only the very number of a known party finds it.
class WalkInState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString mobile READ mobile WRITE setMobile NOTIFY changed)
    Q_PROPERTY(QString name READ name WRITE setName NOTIFY changed)
    Q_PROPERTY(bool nameLocked READ nameLocked NOTIFY changed)
public:
    explicit WalkInState(QObject *parent = nullptr);

    QString mobile() const { return m_entry.mobile; }
    void setMobile(const QString &mobile);
    QString name() const { return m_entry.name; }
    void setName(const QString &name);
    bool nameLocked() const { return m_entry.matchedPartyId != 0; }

    Q_INVOKABLE void choose(int row); // of the party list
    Q_INVOKABLE void save();

Q_SIGNALS:
    void changed();

private:
    struct Entry {
        QString mobile;
        QString name;
        int matchedPartyId = 0;
    };
    void applyMatch(const PartyListDatum &party);
    void match();

    Entry m_entry;
};

#pragma once
#include "account/state_list.h"
#include "parties/party_list_datum.h"

// The GSTIN of the party that is typed, and the state that goes with it. The state follows the GSTIN's first
// two digits; one that was chosen by hand stays until those change, and a stored one until the GSTIN does.
class GstinAndState : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString gstin READ gstin WRITE setGstin NOTIFY changed) // as typed
    Q_PROPERTY(bool isValid READ isValid NOTIFY changed)
    Q_PROPERTY(ListLoader *states READ states CONSTANT)
    Q_PROPERTY(QVariant selectedState READ selectedState NOTIFY changed) // nothing: none, or not in the list
public:
    GstinAndState(StateList *states, PartyListDatum &party, QObject *parent = nullptr);

    void begin(); // with the party as it is stored

    QString gstin() const { return m_party.gstNumber; }
    void setGstin(const QString &gstin);
    bool isValid() const { return validateGst(gstin()); }
    Q_INVOKABLE bool validateGst(const QString &text) const; // none is fine; without states the shape decides

    ListLoader *states() const { return m_states; }
    QVariant selectedState() const;
    Q_INVOKABLE void chooseState(int id);

Q_SIGNALS:
    void changed();

private:
    const StateListResult *findStateByCode(const QString &code) const;
    void followGstin();

    StateList *const m_states;
    PartyListDatum &m_party;
    QString m_lastAutoStateCode;
    bool m_keepsStoredState = false;
};

#pragma once
#include "account/state_list.h"

// A GSTIN and the state that goes with it. The state follows the GSTIN's first two digits; one that was
// chosen by hand stays until those change, and a stored one until the GSTIN does.
class GstinAndState : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(QString gstin READ gstin WRITE setGstin NOTIFY changed) // as typed
    Q_PROPERTY(bool isValid READ isValid NOTIFY changed)
    Q_PROPERTY(ListLoader *states READ states CONSTANT)
    Q_PROPERTY(QVariant selectedState READ selectedState NOTIFY changed) // nothing: none, or not in the list
public:
    explicit GstinAndState(StateList *states, QObject *parent = nullptr);

    void begin(const QString &gstin, const QString &stateId); // as they are stored

    QString gstin() const { return m_gstin; }
    void setGstin(const QString &gstin);
    bool isValid() const { return validateGst(m_gstin); }
    Q_INVOKABLE bool validateGst(const QString &text) const; // none is fine; without states the shape decides

    ListLoader *states() const { return m_states; }
    QString stateId() const { return m_stateId; }
    QVariant selectedState() const;
    Q_INVOKABLE void chooseState(int id);

Q_SIGNALS:
    void changed();

private:
    const StateListResult *findStateByCode(const QString &code) const;
    void followGstin();

    StateList *const m_states;
    QString m_gstin;
    QString m_stateId;
    QString m_lastAutoStateCode;
    bool m_keepsStoredState = false;
};

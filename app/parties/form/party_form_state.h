#pragma once
#include "parties/form/gstin_and_state.h"
#include "parties/form/user_check.h"
#include "parties/picker/party_choice.h"

// What is typed about a party, new or stored, and its save.
class PartyFormState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PartyListDatum party READ stored WRITE begin NOTIFY begun)      // the one to edit
    Q_PROPERTY(PartyChoice *choice READ choice WRITE setChoice NOTIFY changed) // gets a new one
    Q_PROPERTY(QString mobile READ mobile WRITE setMobile NOTIFY changed)
    Q_PROPERTY(QString name MEMBER name NOTIFY changed)
    Q_PROPERTY(QString openingBalance MEMBER openingBalance NOTIFY changed)
    Q_PROPERTY(QString creditLimit MEMBER creditLimit NOTIFY changed)
    Q_PROPERTY(QString billingAddress MEMBER billingAddress NOTIFY changed)
    Q_PROPERTY(QString pincode MEMBER pincode NOTIFY changed)
    Q_PROPERTY(GstinAndState *gst READ gst CONSTANT)
public:
    explicit PartyFormState(QObject *parent = nullptr);

    PartyListDatum stored() const { return m_stored; }
    void begin(const PartyListDatum &party);
    PartyChoice *choice() const { return m_choice; }
    void setChoice(PartyChoice *choice) { m_choice = choice; }

    QString mobile() const { return m_mobile; }
    void setMobile(const QString &mobile);
    GstinAndState *gst() { return &m_gst; }

    QCoro::Task<void> save(); // an edit closes the form; after a new party it is empty for the next
    Q_INVOKABLE void submit() { save(); }

    QString name, openingBalance, creditLimit, billingAddress, pincode;

Q_SIGNALS:
    void changed();
    void begun();
    void nameFilled(); // by the check of the number

private:
    PartyListDatum typed() const;
    void takeUser(const ChatUser &user);
    bool nameIsTyped() const { return !name.isEmpty() && name != m_user.name; }
    void noteUnsaved();

    PartyListDatum m_stored;
    QPointer<PartyChoice> m_choice;
    QString m_mobile;
    GstinAndState m_gst;
    UserCheck m_userCheck{this};
    ChatUser m_user; // what the check has filled in
    bool m_isSaving = false;
};

#pragma once
#include "parties/form/gstin_and_state.h"
#include "parties/form/new_party_save.h"
#include "parties/form/user_check.h"
#include "parties/picker/party_choice.h"

// What is typed about a party, new or stored, and its save.
class PartyFormState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PartyListDatum party READ stored WRITE begin NOTIFY begun) // the one to edit
    Q_PROPERTY(PartyListDatum typed READ typed WRITE type NOTIFY changed) // the same, as it will be saved
    Q_PROPERTY(PartyChoice *choice READ choice WRITE setChoice NOTIFY changed) // gets a new one
    Q_PROPERTY(GstinAndState *gst READ gst CONSTANT)
public:
    explicit PartyFormState(QObject *parent = nullptr);

    PartyListDatum stored() const { return m_stored; }
    void begin(const PartyListDatum &party);
    PartyListDatum typed() const { return m_typed; }
    void type(const PartyListDatum &party);
    PartyChoice *choice() const { return m_choice; }
    void setChoice(PartyChoice *choice) { m_choice = choice; }
    GstinAndState *gst() { return &m_gst; }

    QCoro::Task<void> save(); // an edit closes the form; after a new party it is empty for the next
    Q_INVOKABLE void submit() { save(); }

Q_SIGNALS:
    void changed();
    void begun();
    void nameFilled(); // by the check of the number

private:
    void followNumber();
    void takeUser(const ChatUser &user);
    bool nameIsTyped() const { return !m_typed.partyName.isEmpty() && m_typed.partyName != m_user.name; }
    void noteUnsaved();
    QCoro::Task<PartyList::Saved> saveEdit();

    PartyListDatum m_stored, m_typed;
    QList<PartyListDatum> m_sent; // edits that may have been stored
    QPointer<PartyChoice> m_choice;
    GstinAndState m_gst;
    UserCheck m_userCheck{this};
    NewPartySave m_newPartySave{this};
    ChatUser m_user; // what the check has filled in
    bool m_isSaving = false;
};

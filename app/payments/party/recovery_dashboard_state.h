#pragma once
#include "business/walk_in_name.h"
#include "parties/due_party_list.h"
#include "payments/account/party_account.h"

// The page of one party: the texts of its ledger, and the ways to the payment sheet. A figure that is not
// known is a dash.
class RecoveryDashboardState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(DuePartyListDatum party MEMBER m_party NOTIFY partyChanged)
    Q_PROPERTY(QString partyName READ partyName NOTIFY partyChanged)
    Q_PROPERTY(PartyAccount *account READ account NOTIFY partyChanged)
    Q_PROPERTY(bool isSeen MEMBER m_isSeen NOTIFY isSeenChanged) // no other page covers it
    // At first the tab where something is due, once the ledger has told which. One that the user has chosen
    // stays.
    Q_PROPERTY(int selectedIndex READ selectedIndex NOTIFY selectedIndexChanged)
    // For each type of bill, in the order of the tabs: {amount, due, isOwedByShop, count}.
    Q_PROPERTY(QVariantList sums READ sums NOTIFY figuresChanged)
    Q_PROPERTY(QString netDue READ netDue NOTIFY figuresChanged)
    Q_PROPERTY(QString overdueCount READ overdueCount NOTIFY figuresChanged)
    Q_PROPERTY(bool loading READ loading NOTIFY figuresChanged)
    Q_PROPERTY(bool paysOut READ paysOut NOTIFY figuresChanged) // what is due in the tab is due to the party
public:
    using QObject::QObject;

    QString partyName() const { return shownPartyName(m_party.partyName); }
    PartyAccount *account() const;
    int selectedIndex() const { return m_selectedIndex; }
    QVariantList sums() const;
    QString netDue() const;
    QString overdueCount() const;
    bool loading() const;
    bool paysOut() const;

    Q_INVOKABLE void open();
    Q_INVOKABLE void select(int tab);
    Q_INVOKABLE void collect();       // on any bills of the selected tab
    Q_INVOKABLE void pay(int billId); // on this one of them

Q_SIGNALS:
    void partyChanged();
    void isSeenChanged();
    void selectedIndexChanged();
    void figuresChanged();

private:
    QList<ListLoader *> lists() const;
    int dueTab() const; // the first where something is due, or else the first
    BillType typeOfTab() const;
    QString ifKnown(const QString &figure) const;
    void followDues();
    double totalDue() const; // as the due list has it
    void followOtherTills();
    void turnTo(int tab);
    void showSheet(const InvoiceBill &lockedInvoice);

    DuePartyListDatum m_party;
    bool m_isSeen = false;
    int m_selectedIndex = 0;
    bool m_followsDues = true;
    double m_totalDue = 0;
};

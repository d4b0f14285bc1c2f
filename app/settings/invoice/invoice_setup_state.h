#pragma once
#include "business/settings/invoice_settings.h"

// A legal detail while it is typed: its id keeps its fields in place when another row goes.
struct LegalRow {
    Q_GADGET
    Q_PROPERTY(int rowId MEMBER rowId CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(QString value MEMBER value CONSTANT)
public:
    int rowId = 0;
    QString label;
    QString value;

    bool operator==(const LegalRow &) const = default;
};

// The invoice settings as the owner has edited them, until they are saved.
class InvoiceSetupState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ListLoader *stored READ stored CONSTANT)
    Q_PROPERTY(bool showShopLogo MEMBER(m_typed.showShopLogo) NOTIFY changed)
    Q_PROPERTY(bool showMobileNumber MEMBER(m_typed.showMobileNumber) NOTIFY changed)
    Q_PROPERTY(bool showCustomerDueBalance MEMBER(m_typed.showCustomerDueBalance) NOTIFY changed)
    Q_PROPERTY(QString saleCounter MEMBER(m_typed.saleCounter) NOTIFY changed)
    Q_PROPERTY(QString salePrefix MEMBER(m_typed.salePrefix) NOTIFY changed)
    Q_PROPERTY(QString saleReturnPrefix MEMBER(m_typed.saleReturnPrefix) NOTIFY changed)
    Q_PROPERTY(QString purchasePrefix MEMBER(m_typed.purchasePrefix) NOTIFY changed)
    Q_PROPERTY(QString purchaseReturnPrefix MEMBER(m_typed.purchaseReturnPrefix) NOTIFY changed)
    Q_PROPERTY(QStringList termsConditions MEMBER(m_typed.termsConditions) NOTIFY changed)
    Q_PROPERTY(RowListModel *otherLegalDetails READ otherLegalDetails CONSTANT)
    Q_PROPERTY(bool canSetCounter READ canSetCounter NOTIFY changed)
    Q_PROPERTY(bool isEdited READ isEdited NOTIFY changed)
public:
    explicit InvoiceSetupState(QObject *parent = nullptr);

    ListLoader *stored() { return &m_stored; }
    RowListModel *otherLegalDetails() { return &m_legalRows; }
    bool canSetCounter() const;
    bool isEdited() const { return edited() != m_loaded; }

    Q_INVOKABLE void addLegalDetail();
    Q_INVOKABLE void setLegalDetail(int rowId, const QString &label, const QString &value);
    Q_INVOKABLE void removeLegalDetail(int rowId);
    Q_INVOKABLE void submit() { save(); }

Q_SIGNALS:
    void changed();

private:
    bool areFirst() const; // the server has none yet
    void takeStored();
    void followBills();
    InvoiceSettingData edited() const;
    QCoro::Task<void> save();

    InvoiceSettings m_stored; // not the shared ones, which anybody may reload; emptied with the business
    InvoiceSettingData m_loaded;
    InvoiceSettingData m_typed;       // but for the legal details
    QList<InvoiceSettingData> m_sent; // edits that may have been stored
    RowList<LegalRow, &LegalRow::rowId> m_legalRows{this};
    int m_lastRowId = 0;
};

#pragma once
#include "business/business_list.h"

struct UpiListDatum : Record<UpiListDatum> {
    Q_GADGET
    QML_VALUE_TYPE(upiListDatum)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString upiId MEMBER upiId CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(bool isDefault MEMBER isDefault CONSTANT)
public:
    int id = 0;
    int userId = 0;
    int businessId = 0;
    QString upiId;
    QString name;
    bool isDefault = false;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("user_id", userId);
        json("business_id", businessId);
        json.required("upi_id", upiId);
        json("name", name);
        json("is_default", isDefault);
        json("created_at", createdAt);
        json("updated_at", updatedAt);
    }
    bool operator==(const UpiListDatum &) const = default;
};

// The UPI ids on which the selected business collects money. Loaded by whoever needs them: an empty list
// alone does not mean that there are none.
class UpiIds : public QUORVAN_LIST(BusinessList<UpiListDatum, &UpiListDatum::id>) {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool upiSaving READ upiSaving NOTIFY upiSavingChanged)
public:
    UpiIds();

    QCoro::Task<bool> UPIList() { return load(); }
    // Asked for where they are not known. A list that is on its way is waited for, 5 s at most: the customer
    // must not pay to an id that was replaced.
    QCoro::Task<bool> haveCome();
    // For a code that is about to be shown, and waits: another till may have replaced the default one. If it
    // fails, nothing is said.
    void readAgain();
    bool areNone() const { return wasLoaded() && rows().isEmpty(); }
    QString payee() const; // the default one, else the first; empty: none is known

    // These tell the user what went wrong, and start the reload of the list.
    QCoro::Task<bool> UPIAdd(QString typed); // one at a time
    QCoro::Task<bool> DeleteUPI(int id);
    QCoro::Task<bool> SetUPIDefault(int id);

    bool upiSaving() const { return m_upiSaving; }

Q_SIGNALS:
    void upiSavingChanged();

private:
    QCoro::Task<bool> change(QCoro::Task<Reply> asked, QString success = {}); // told, unless it is empty
    void setUpiSaving(bool saving);

    Answer m_coming; // the end of the load, or of the wait for it
    bool m_upiSaving = false;
};

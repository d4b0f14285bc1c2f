#pragma once
#include "core/provider.h"
#include "platform/contacts.h"

class LocalDbProvider;
inline constexpr Provider<LocalDbProvider> addressBook;

// Somebody whom the contact picker offers.
struct ContactFecthListData {
    QString name;
    QString mobile;
    QString userId; // empty: has no account
};

// The address book of this device.
class LocalDbProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(AddressBook)
    QML_SINGLETON
    Q_PROPERTY(bool isLoading READ isLoading NOTIFY changed)
    Q_PROPERTY(bool permissionDenied READ permissionDenied NOTIFY changed)
public:
    QUORVAN_PROVIDED(LocalDbProvider, addressBook)

    QCoro::Task<void> fetchContacts(); // without permission the earlier ones stay
    const QList<Contacts::Contact> &contacts() const { return m_contacts; }
    bool hasContacts() const; // false: this device has no address book
    bool isLoading() const { return m_isLoading; }
    bool permissionDenied() const { return m_permissionDenied; }
    static void openPermissionSettings();

    // Never true: an address book is only read. It tells the user why the contact was not stored.
    QCoro::Task<bool> addContact(QString name, QString mobile);

    // By name, without the user. The search looks at names and numbers.
    QList<ContactFecthListData> filterContacts(bool onlyWithAccount, const QString &search,
                                               const QString &ownUserId) const;
    QList<ContactFecthListData> contactEntries;

Q_SIGNALS:
    void changed();

private:
    LocalDbProvider() = default;

    QList<Contacts::Contact> m_contacts;
    int m_isLoading = 0;
    bool m_permissionDenied = false;
};

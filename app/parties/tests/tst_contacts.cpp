#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include "parties/contacts/local_db_provider.h"
#include "platform/platform_services.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QSignalSpy>

class StoredContacts : public Contacts {
public:
    QCoro::Task<bool> requestPermission() override { co_return permitted; }
    QCoro::Task<QList<Contact>> read() override { co_return contacts; }

    bool permitted = true;
    QList<Contact> contacts;
};

class ContactsTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void saysThatThereIsNoAddressBook()
    {
        QVERIFY(!addressBook->hasContacts());
        await(addressBook->fetchContacts());
        QVERIFY(addressBook->contacts().isEmpty());
        QVERIFY(!addressBook->permissionDenied());
    }

    void aContactIsNeverCalledStored()
    {
        const auto add = [] {
            QSignalSpy toasts(&appContainer.read(messages), &Messages::toast);
            const bool isStored = await(addressBook->addContact("Asha", "333"));
            return isStored ? QString() : toasts.value(0).value(0).toString();
        };
        platformServices().contacts.reset();
        QCOMPARE(add(), "This device has no address book: Asha (333) was not saved.");

        auto made = std::make_unique<StoredContacts>();
        StoredContacts &book = *made;
        platformServices().contacts = std::move(made);
        QVERIFY(add().endsWith("was not saved."));
        book.permitted = false;
        QCOMPARE(add(), "Permission to access contacts was denied");
    }

    void keepsTheContactsWhenPermissionIsWithdrawn()
    {
        auto made = std::make_unique<StoredContacts>();
        StoredContacts &book = *made;
        platformServices().contacts = std::move(made);
        book.contacts = {{"Asha Sharma", {"9876543210"}}};
        await(addressBook->fetchContacts());
        QCOMPARE(addressBook->contacts().size(), 1);

        book.permitted = false;
        book.contacts.clear();
        await(addressBook->fetchContacts());
        QCOMPARE(addressBook->contacts().value(0).displayName, "Asha Sharma");
        QVERIFY(addressBook->permissionDenied());
        QVERIFY(!addressBook->isLoading());
    }

    void theTabAsksForPermissionAndSearches()
    {
        auto made = std::make_unique<StoredContacts>();
        StoredContacts &book = *made;
        platformServices().contacts = std::move(made);
        await(addressBook->fetchContacts());
        book.permitted = false;
        await(addressBook->fetchContacts());

        TestWindow window;
        rootNavigator->push("ContactList");
        QVERIFY(window.click("Allow Permission"));
        QVERIFY(window.click("Cancel"));
        book.permitted = true;
        QVERIFY(window.click("Allow Permission"));
        QTRY_VERIFY(window.find("No contacts found"));

        addressBook->contactEntries = {{"Zoya", "111", ""}, {"Asha", "333", ""}};
        QVERIFY(window.click("Search Contacts..."));
        window.type("33");
        QTRY_VERIFY(window.find("Asha") && !window.find("Zoya"));
    }

    void filtersAndSorts()
    {
        addressBook->contactEntries = {{"Ravi", "7000", "8"}, {"Me", "9000", "7"}, {"asha", "9826", ""}};
        const auto names = [](bool onlyWithAccount, const QString &search) {
            QStringList names;
            for (const auto &contact : addressBook->filterContacts(onlyWithAccount, search, "7"))
                names += contact.name;
            return names.join(' ');
        };
        QCOMPARE(names(false, ""), "asha Ravi");
        QCOMPARE(names(true, ""), "Ravi");
        QCOMPARE(names(false, " ASH "), "asha");
        QCOMPARE(names(false, "000"), "Ravi");
    }
};

QUORVAN_TEST(ContactsTest)
#include "tst_contacts.moc"

/*
 * Reads the device's address book through the platform services and filters contacts for the
 * pickers. A fetch asks for permission first and records a denial, which callers can look up once
 * the task has ended. Platform services may be null, so each use tests for them.
 */
#include "parties/contacts/local_db_provider.h"
#include "core/deployment.h"
#include "core/lists/search_texts.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "server/raised.h"

using namespace Qt::StringLiterals;

bool LocalDbProvider::hasContacts() const
{
    return platformServices().contacts != nullptr;
}

QCoro::Task<void> LocalDbProvider::fetchContacts()
{
    if (!hasContacts()) co_return;
    // Lives in the coroutine's frame, so it lasts across both waits and is also released by the
    // early return on denial.
    const Raised loading(this, &LocalDbProvider::m_isLoading, &LocalDbProvider::changed);
    // Asked anew at each fetch, so a permission granted later in the settings clears an earlier
    // denial.
    m_permissionDenied = !co_await platformServices().contacts->requestPermission();
    if (m_permissionDenied) co_return;
    contactEntries.clear();
    m_contacts = co_await platformServices().contacts->read();
}

void LocalDbProvider::openPermissionSettings()
{
    if (platformServices().linkOpener)
        platformServices().linkOpener->open(QUrl(Deployment::text(u"contactsSettingsPage"_s)));
}

QCoro::Task<bool> LocalDbProvider::addContact(QString name, QString mobile)
{
    const QVariantMap contact{{u"name"_s, name}, {u"mobile"_s, mobile}};
    // Permission is requested only to pick the right message: with it the user reads that the
    // contact was not stored, without it he is also taken to the settings.
    if (!hasContacts()) {
        utils::showWarning(qsTr("noaddressbook", contact));
    } else if (co_await platformServices().contacts->requestPermission()) {
        utils::showWarning(qsTr("contactnotstored", contact));
    } else {
        utils::showWarning(qsTr("contactsdenied"));
        openPermissionSettings();
    }
    co_return false;
}

QList<ContactFecthListData> LocalDbProvider::filterContacts(bool onlyWithAccount, const QString &search,
                                                            const QString &ownUserId) const
{
    // Names are compared in folded form, numbers as typed but trimmed. An empty search keeps
    // everybody, since every number contains the empty string.
    const QString wanted = search.trimmed();
    const QByteArray folded = SearchTexts::folded(wanted);
    QList<ContactFecthListData> found;
    for (const ContactFecthListData &contact : contactEntries) {
        // Without an account a contact is offered unless accounts are required; with one, unless
        // it is the user's own. For own id "7", "8" stays and "7" goes.
        const bool isOffered = contact.userId.isEmpty() ? !onlyWithAccount : contact.userId != ownUserId;
        if (isOffered &&
            (SearchTexts::folded(contact.name).contains(folded) || contact.mobile.contains(wanted)))
            found += contact;
    }
    // Stable, so names that differ only in case, such as "anna" and "Anna", keep the order of
    // their entries.
    std::stable_sort(found.begin(), found.end(), [](const auto &one, const auto &other) {
        return one.name.compare(other.name, Qt::CaseInsensitive) < 0;
    });
    return found;
}

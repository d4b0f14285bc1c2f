/*
 * Reads the device's contacts once permission is given and holds the text fields of a party being
 * entered, which `clearParty` empties together.
 */
#include "parties/local_db_provider.h"
#include "platform/platform_services.h"
#include "server/raised.h"

bool LocalDbProvider::hasContacts() const
{
    return platformServices().contacts != nullptr;
}

QCoro::Task<void> LocalDbProvider::fetchContacts()
{
    if (!hasContacts()) co_return;
    const Raised loading(this, &LocalDbProvider::m_isLoading, &LocalDbProvider::changed);
    m_permissionDenied = !co_await platformServices().contacts->requestPermission();
    // A denial skips the read and leaves the contacts of an earlier fetch in place.
    if (!m_permissionDenied) m_contacts = co_await platformServices().contacts->read();
}

void LocalDbProvider::clearParty()
{
    // A new text field of the party must join this list or it would carry over to the next one.
    // The signal follows the loop, so listeners do not see a half-cleared party.
    for (QString *field :
         {&mobile, &address, &gstin, &billingAddress, &pincode, &name, &openingBalance, &creditLimit})
        field->clear();
    Q_EMIT changed();
}

/*
 * Feeds a contact list in QML: `type` picks a row of flags from a table, `query` narrows the rows,
 * and the address book supplies them. The provider's `changed` is passed on as this object's own,
 * so bindings read the contacts again. `refresh` says nothing when permission is denied, while
 * `allowPermission` leads to the settings.
 */
#include "parties/contacts/contact_list_state.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "parties/contacts/local_db_provider.h"
#include "server/live/chat_user_list_provider.h"

using namespace Qt::StringLiterals;

// Indexed by ContactAddType, so the rows keep that enum's order: NewChat is 1 and takes {true,
// true, false}. A new enumerator needs its row at the same place.
static constexpr struct {
    bool appBar;
    bool newGroup;
    bool onlyWithAccount;
} uses[] = {
    {false, false, false}, // PartyCreate
    {true, true, false},   // NewChat
    {true, false, false},  // ContactSend
    {true, false, false},  // RovadOruz
    {true, false, true},   // GroupCreate
};

static QCoro::Task<void> showPermissionDeniedDialog()
{
    if (co_await dialogs::ask({.title = qsTr("contactspermissionneeded"),
                               .message = qsTr("contactspermissionhow"),
                               .confirm = qsTr("opensettings")}))
        LocalDbProvider::openPermissionSettings();
}

static QCoro::Task<void> fetchOrAdvise()
{
    co_await addressBook->fetchContacts();
    // Read only after the fetch, which sets the flag. Without an address book the fetch returns
    // before that, so no dialog appears.
    if (addressBook->permissionDenied()) co_await showPermissionDeniedDialog();
}

ContactListState::ContactListState(QObject *parent) : QObject(parent)
{
    connect(addressBook.operator->(), &LocalDbProvider::changed, this, &ContactListState::changed);
}

bool ContactListState::hasAppBar() const
{
    return uses[type].appBar;
}

bool ContactListState::offersNewGroup() const
{
    return uses[type].newGroup;
}

QVariantList ContactListState::contacts() const
{
    QVariantList rows;
    for (const ContactFecthListData &contact :
         addressBook->filterContacts(uses[type].onlyWithAccount, query, liveChannel->userId()))
        rows.append(QVariantMap{{u"name"_s, contact.name}, {u"mobile"_s, contact.mobile}});
    return rows;
}

void ContactListState::refresh()
{
    addressBook->fetchContacts();
}

void ContactListState::allowPermission()
{
    fetchOrAdvise();
}

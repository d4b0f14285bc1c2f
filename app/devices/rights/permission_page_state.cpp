/*
 * Runs the page on which the name and the rights of one device are edited. open() loads the
 * businesses, the catalogue and then the granted rights, in this order because DeviceRights is
 * built from the first two. Edits end in update(), which rebuilds the shown sections and the
 * page's unsaved mark. A save first reads the server's rights again, repeats the user's steps on
 * them and sends the whole result; it can finish without the page.
 */
#include "devices/rights/permission_page_state.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "devices/linked_device_list.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/api_end_points.h"
#include <QPointer>

using namespace Qt::StringLiterals;

static constexpr double leastSwipeVelocity = 300;

// Either the rights, or none and the words that tell the user why.
struct GrantedRights {
    std::optional<DeviceRights> rights;
    QString failure = {};
};

// Of a device that has been logged out, the server says no more than "Not found".
static QCoro::Task<QString> failureOf(Reply reply, int device)
{
    // Only a device that is absent from a freshly and successfully loaded list counts as gone. The
    // load names no systems, so one that a filter had hidden isn't taken for logged out; if the
    // load fails, the reply's own words are used.
    const bool isGone = reply.outcome() == Reply::Answered && co_await linkedDeviceList->getlinkeddevice() &&
                        !linkedDeviceList->find(device);
    co_return isGone ? qsTr("deviceloggedout") : reply.failure();
}

// What the server has, with what was done to the shown ones. If it has no record, the shown ones count.
static QCoro::Task<GrantedRights> readRights(int device, DeviceRights shown)
{
    const Reply reply = co_await Api::request(u"Singlepermission Api"_s, HttpMethod::get,
                                              ApiEndPoints::Singlepermission(device));
    const QJsonValue data = reply.body().value(u"data"), granted = data[u"permission"];
    // A record whose permission is null or missing is still a record, with nothing granted:
    // toArray() makes an empty list of it. Another type, such as a string, is not accepted as one.
    const bool isRecord = data.isObject() && (granted.isArray() || granted.isNull() || granted.isUndefined());
    if (!reply.succeeded("success") || (!isRecord && !isWithoutRecord(data)))
        co_return {std::nullopt, co_await failureOf(reply, device)};
    if (!isRecord) co_return {shown};
    // Has to come before repeatedOn(), which asks permissionProvider for the offered sub-modules
    // and for the locks.
    permissionProvider->takePosGate(data[u"pos_sub_modules"].toObject());
    co_return {shown.repeatedOn(granted.toArray())};
}

void PermissionPageState::open(const LinkedDeviceDatum &device)
{
    m_deviceId = device.id;
    // Set before the name is shown, so that the name a device comes with doesn't count as an edit.
    m_savedName = device.nameOrSystem();
    setDeviceName(m_savedName);
    loadInitialData();
}

QCoro::Task<void> PermissionPageState::loadInitialData()
{
    // The page may close during each wait, so self is checked after it and before a member is
    // touched.
    const QPointer self = this;
    setState(State::Loading);

    const bool hasBusinesses = business->businessList()->wasLoaded() || co_await business->MyBusineesList();
    if (!self) co_return;
    if (!hasBusinesses) co_return setState(State::Failed, business->businessList()->failure());

    const bool hasCatalog = !permissionProvider->moduleCatalog().isEmpty() ||
                            co_await permissionProvider->getModuleswithSubmodules();
    if (!self) co_return;
    if (!hasCatalog) co_return setState(State::Failed);

    // Rights built from an empty list have no steps, so the server's come back unaltered; without
    // a record the page opens with these.
    const GrantedRights granted = co_await readRights(m_deviceId, DeviceRights(QJsonArray()));
    if (!self) co_return;
    if (!granted.rights) co_return setState(State::Failed, granted.failure);

    setRights(*granted.rights);
    setInDoubt(false);
    // Comes after setRights(), because selectTab() checks the number against the businesses in
    // m_rights.
    selectTab(firstGrantedTab());
}

void PermissionPageState::setRights(const DeviceRights &rights)
{
    m_rights = rights;
    setState(State::Loaded);
    update();
}

// After a save with an unknown outcome the page counts as unsaved even if nothing differs, and its
// discard note says that the rights are in doubt.
void PermissionPageState::setInDoubt(bool isInDoubt)
{
    m_isInDoubt = isInDoubt;
    update();
    if (OpenPage *page = ThisPage::of(this))
        page->discardNote = isInDoubt ? qsTr("rightsindoubt") : qsTr("rightsunchanged");
    Q_EMIT doubtChanged();
}

int PermissionPageState::firstGrantedTab() const
{
    const QList<BusinessRights> &businesses = m_rights.permissionData();
    const auto granted = std::ranges::find_if(businesses, [](const BusinessRights &rights) {
        return std::ranges::any_of(rights.modules, &ModuleRights::isGranted);
    });
    // The distance from the start is the tab's number; if nothing is granted in any business, the
    // first tab is taken.
    return granted == businesses.end() ? 0 : int(granted - businesses.begin());
}

void PermissionPageState::setState(State state, const QString &failure)
{
    m_state = state;
    m_failure = failure;
    Q_EMIT stateChanged();
}

void PermissionPageState::setDeviceName(const QString &name)
{
    m_name = name;
    Q_EMIT deviceNameChanged();
    // Before the rights are there, nothing can be compared; setRights() makes up for it with its
    // own update().
    if (m_state == State::Loaded) update();
}

QStringList PermissionPageState::businessNames() const
{
    QStringList names;
    for (const BusinessRights &rights : m_rights.permissionData())
        names += rights.name;
    return names;
}

void PermissionPageState::selectTab(int tab)
{
    // Turns away numbers outside the tabs, so swipe() can pass m_tab + 1 or m_tab - 1 unchecked.
    if (tab == m_tab || tab < 0 || tab >= m_rights.permissionData().size()) return;
    m_tab = tab;
    update();
    Q_EMIT tabChanged();
}

void PermissionPageState::swipe(double velocity)
{
    // A negative velocity leads to the next tab: -450 on tab 0 opens tab 1, while 450 there asks
    // for -1 and changes nothing. Exactly 300 is still too slow.
    if (std::abs(velocity) > leastSwipeVelocity) selectTab(velocity < 0 ? m_tab + 1 : m_tab - 1);
}

void PermissionPageState::search(const QString &query)
{
    m_query = query;
    update();
}

void PermissionPageState::toggleModule(int module, bool on)
{
    m_rights.toggleModule(shownBusiness().businessId, module, on);
    update();
}

void PermissionPageState::toggleSubModule(int module, int subModule, bool on)
{
    m_rights.toggleSubModule(shownBusiness().businessId, module, subModule, on);
    update();
}

void PermissionPageState::update()
{
    m_sections.replaceRows(buildSections(shownBusiness(), m_query));
    // The sections show one business, narrowed by the query, but this mark covers the rights in
    // all of them. Typing the saved name again takes the name's share of it away.
    ThisPage::setUnsaved(this, m_isInDoubt || m_name != m_savedName || m_rights.isChanged());
}

// Tells the user what is missing.
static bool isComplete(const DeviceRights &rights)
{
    const auto refuse = [](const QString &title, const QString &subtitle) {
        dialogs::childbottomsheet(u"ChildbottomsheetConfirmation"_s,
                                  {{u"title"_s, title}, {u"subtitle"_s, subtitle}});
        return false;
    };
    // The order matters: the second check looks only at modules that are on, so with none on it
    // would find nothing to complain of.
    if (!rights.hasAtLeastOneModuleEnabled())
        return refuse(qsTr("no_module_select"), qsTr("no_module_select_subtitle"));
    if (const std::optional<QString> module = rights.findModuleMissingSubModuleSelection())
        return refuse(qsTr("no_submodule_select"),
                      qsTr("no_submodule_select_subtitle", {{u"module"_s, moduleTitle(*module)}}));
    return true;
}

QCoro::Task<bool> PermissionPageState::permissionupsert()
{
    if (m_state != State::Loaded || !isComplete(m_rights)) co_return false;
    const QPointer self = this;
    // Device and name are copied before the first wait, and readRights() gets its own copy of the
    // rights, so the save doesn't depend on the page afterwards.
    const int device = m_deviceId;
    const QString name = m_name;
    const Loading loading = dialogs::showLoading();

    const GrantedRights granted = co_await readRights(device, m_rights);
    if (!granted.rights) {
        utils::showWarning(granted.failure);
        co_return false;
    }
    // The page shows the merged rights even if the save stops below. They carry the user's steps
    // on, so a second try repeats them on what the server has by then.
    if (self) setRights(*granted.rights);
    if (!isComplete(*granted.rights)) co_return false; // another device may have withdrawn the rest

    const QJsonArray sent = granted.rights->toJson();
    const Reply reply =
        co_await Api::request(u"permissionupsert Api"_s, HttpMethod::post, u"permission/upsert"_s,
                              {{u"device_id"_s, device}, {u"name"_s, name}, {u"permission"_s, sent}});
    if (!reply.succeeded("success")) {
        // The change may have reached the server, so an open page is marked as in doubt instead of
        // showing a warning. Without the page, the warning is all that can tell the user.
        if (reply.outcome() == Reply::Uncertain && self)
            setInDoubt(true);
        else
            utils::showWarning(co_await failureOf(reply, device));
        co_return false;
    }
    linkedDeviceList->getlinkeddevice();
    Util::showSnackBar(qsTr("rightssaved"));
    if (self) {
        m_savedName = name;
        // Built from what was sent, the rights have no steps and equal their stored state, so
        // isChanged() is false. The saved name is set first because setRights() compares it in
        // update().
        setRights(DeviceRights(sent));
        setInDoubt(false);
    }
    co_return true;
}

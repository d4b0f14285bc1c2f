/*
 * Keeps the user's businesses and decides which one is open. A reply to the list and a change of
 * rights both lead to revalidateSelectedBusinessAccess(), which picks a business through
 * accessible() and opens it with select(); a choice by the user goes to select() directly.
 * m_settled holds back further checks while the user is being told of a loss.
 */
#include "business/add_busines_provider.h"
#include "business/last_business.h"
#include "business/permissions/permission_provider.h"
#include "business/read_businesses.h"
#include "core/storage/pref_utils.h"
#include "navigation/nav_router.h"

using namespace Qt::StringLiterals;

// Id 0, an empty record, never qualifies. Rights are checked on staff devices alone.
static bool mayWorkIn(const MybusinessDatum &business)
{
    return business.businessId &&
           (!PrefUtils::isStaffDevice() || permissionProvider->hasSubPermissionAny(business.businessId));
}

AddBusinesProvider::AddBusinesProvider()
    : m_businessList({.label = u"MybussinessesList Api"_s,
                      .path = u"bussiness/my_bussinesses"_s,
                      .asForm = true,
                      .flag = "success"})
{
    connect(&m_businessList, &ListLoader::answered, this, &AddBusinesProvider::selectFromList);
    connect(&m_businessList, &ListLoader::stateChanged, this, &AddBusinesProvider::businessFetchStateChanged);
    // Nobody is being told anything yet; ungiven, it would make each revalidation return at once.
    m_settled.give();
    const PermissionProvider *rights = &appContainer.read(permissionProvider);
    connect(rights, &PermissionProvider::changed, this, &AddBusinesProvider::followRights);
    connect(this, &AddBusinesProvider::selectedBusinessChanged, &m_posTabs, &PosTabs::pospermission);
}

AddBusinesProvider::BusinessFetchState AddBusinesProvider::businessFetchState() const
{
    switch (m_businessList.state()) {
    case ListLoader::State::NotLoaded:
        return BusinessFetchState::Initial;
    case ListLoader::State::Loading:
        return BusinessFetchState::Loading;
    case ListLoader::State::Loaded:
        return m_businessList.count() ? BusinessFetchState::Loaded : BusinessFetchState::Empty;
    case ListLoader::State::Failed:
        return BusinessFetchState::Failed;
    }
    Q_UNREACHABLE();
}

QCoro::Task<bool> AddBusinesProvider::MyBusineesList(bool showIntroWhenEmpty)
{
    if (!co_await m_businessList.load()) co_return false;
    if (!m_businessList.count() && showIntroWhenEmpty && !PrefUtils::isStaffDevice())
        NavRouter::pushAdaptive(u"InvoiceIntroScreen"_s);
    co_return true;
}

void AddBusinesProvider::selectFromList(const Reply &reply)
{
    if (m_businessList.lastFailed()) return;
    // If three records came and two could be read, this is false, and accessible() won't take the
    // absence of the open business as its loss.
    m_isListWhole = reply.list<QJsonValue>("data").size() == m_businessList.count();
    revalidateSelectedBusinessAccess();
}

void AddBusinesProvider::setSelectedBusiness(int businessId)
{
    const MybusinessDatum *chosen = m_businessList.find(businessId);
    if (!chosen) return;
    LastBusiness::visit(businessId); // which ends at once where this device may work
    select(*chosen);
}

void AddBusinesProvider::select(const MybusinessDatum &selected)
{
    const bool isAnother = selected.businessId != id();
    m_selectedBusiness = selected; // first: a part that is emptied may be asked to load again at once
    if (isAnother) BusinessPart::clearAll();
    if (id()) LastBusiness::remember(selected, mayWorkIn(selected));
    Q_EMIT selectedBusinessChanged();
}

QCoro::Task<void> AddBusinesProvider::refreshCurrentBusinessData()
{
    if (id()) co_await BusinessPart::reloadAll(id());
}

// With businesses 1 and 2 listed and rights on 2 and 5, a staff device lacks 5 and reads the list
// again.
void AddBusinesProvider::followRights()
{
    revalidateSelectedBusinessAccess();
    const auto isListed = [this](int id) { return m_businessList.find(id); };
    const bool lacksNew = PrefUtils::isStaffDevice() &&
                          !std::ranges::all_of(permissionProvider->businessesWithRights(), isListed);
    if (lacksNew && m_businessList.wasLoaded()) readBusinesses();
}

QCoro::Task<void> AddBusinesProvider::revalidateSelectedBusinessAccess()
{
    if (!m_settled.isGiven()) co_return; // what holds when the user has answered will count
    if (!m_businessList.wasLoaded()) {
        Q_EMIT selectedBusinessChanged();
        co_return;
    }
    const QPointer self = this;
    const int before = id();
    MybusinessDatum next = accessible();
    std::optional<int> told;
    // Each round tells of one loss, then chooses anew, since rights and list may have changed
    // meanwhile. It ends when the choice is not lost or is the one just told, so nobody is told
    // twice in a row.
    while (LastBusiness::isLost(next) && told != next.businessId) {
        told = next.businessId;
        // The local copy lets this call notice that reset() has given the answer during the wait;
        // it then returns without selecting anything.
        const Answer settled = m_settled = Answer();
        co_await LastBusiness::tellLoss(next, mayWorkIn(next));
        if (!self || settled.isGiven()) co_return; // the session has ended
        settled.give();
        next = accessible();
    }
    if (told) LastBusiness::forget();
    select(next);
    if (told || (before && before != id())) co_await refreshCurrentBusinessData();
}

// Tries the remembered business, then the first active one, then the first of all. If this device
// may not work there and it isn't being visited, the first with rights is taken, active or not;
// failing that, the unusable one is returned so that its loss can be told.
MybusinessDatum AddBusinesProvider::accessible() const
{
    const QList<MybusinessDatum> &all = m_businessList.rows();
    const MybusinessDatum *chosen = m_businessList.find(LastBusiness::id());
    // The open one may be a record that can't be read: nobody is taken to another shop for that.
    if (!chosen && id() && !m_isListWhole) chosen = &m_selectedBusiness;
    for (const MybusinessDatum &candidate : all)
        if (!chosen && candidate.status == MybusinessDatum::Active) chosen = &candidate;
    const MybusinessDatum wanted = chosen ? *chosen : all.value(0);
    if (mayWorkIn(wanted) || LastBusiness::isVisited(wanted.businessId)) return wanted;
    const auto other = std::ranges::find_if(all, mayWorkIn);
    return other == all.end() ? wanted : *other;
}

bool AddBusinesProvider::hasOthers() const
{
    return std::ranges::any_of(m_businessList.rows(), [this](const MybusinessDatum &one) {
        return one.businessId != id() && mayWorkIn(one);
    });
}

void AddBusinesProvider::reset()
{
    // Comes first so that a revalidation still waiting for the user finds its answer given and
    // stops.
    m_settled.give();
    LastBusiness::visit(0);
    m_selectedBusiness = {};
    BusinessPart::clearAll();
    m_businessList.clear();
    Q_EMIT selectedBusinessChanged();
}

#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/storage/pref_utils.h"
#include "navigation/nav_router.h"

using namespace Qt::StringLiterals;

AddBusinesProvider::AddBusinesProvider()
    : m_businessList({.label = u"MybussinessesList Api"_s,
                      .path = u"bussiness/my_bussinesses"_s,
                      .asForm = true,
                      .flag = "success"})
{
    connect(&m_businessList, &ListLoader::answered, this, &AddBusinesProvider::selectFromList);
    connect(&m_businessList, &ListLoader::stateChanged, this, &AddBusinesProvider::businessFetchStateChanged);
    const PermissionProvider *rights = &appContainer.read(permissionProvider);
    connect(rights, &PermissionProvider::changed, this,
            &AddBusinesProvider::revalidateSelectedBusinessAccess);
    // A screen that asks what may be done for the selected business asks again when the rights change.
    connect(rights, &PermissionProvider::changed, this, &AddBusinesProvider::selectedBusinessChanged);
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
    const QList<MybusinessDatum> &all = m_businessList.rows();
    // The one that is open may be a record that can't be read: nobody is taken to another shop for that.
    const bool isWhole = reply.list<QJsonValue>("data").size() == all.size();
    if (id() && !isWhole && !m_businessList.find(id())) return;
    const MybusinessDatum *chosen = m_businessList.find(PrefUtils::getLastSelectedBusinessId().toInt());
    for (const MybusinessDatum &candidate : all)
        if (!chosen && candidate.status == MybusinessDatum::Active) chosen = &candidate;
    const int before = id();
    select(withRights(chosen ? *chosen : all.value(0)));
    if (before && before != id()) refreshCurrentBusinessData(); // the one that was open has gone
}

void AddBusinesProvider::setSelectedBusiness(int businessId)
{
    if (const MybusinessDatum *chosen = m_businessList.find(businessId)) select(*chosen);
}

void AddBusinesProvider::select(const MybusinessDatum &selected)
{
    const bool isAnother = selected.businessId != id();
    m_selectedBusiness = selected; // first: a part that is emptied may be asked to load again at once
    if (isAnother) BusinessPart::clearAll();
    if (id()) PrefUtils::setLastSelectedBusinessId(QString::number(id()));
    Q_EMIT selectedBusinessChanged();
}

QCoro::Task<void> AddBusinesProvider::refreshCurrentBusinessData()
{
    if (id()) co_await BusinessPart::reloadAll(id());
}

QCoro::Task<void> AddBusinesProvider::revalidateSelectedBusinessAccess()
{
    const MybusinessDatum accessible = withRights(m_selectedBusiness);
    if (accessible.businessId == id()) co_return;
    select(accessible);
    co_await refreshCurrentBusinessData();
}

MybusinessDatum AddBusinesProvider::withRights(const MybusinessDatum &wanted) const
{
    const auto hasRights = [](const MybusinessDatum &candidate) {
        return permissionProvider->hasSubPermissionAny(candidate.businessId);
    };
    if (!PrefUtils::isStaffDevice() || hasRights(wanted)) return wanted;
    const QList<MybusinessDatum> &all = m_businessList.rows();
    const auto other = std::ranges::find_if(all, hasRights);
    return other == all.end() ? wanted : *other;
}

bool AddBusinesProvider::hasOthers() const
{
    return std::ranges::any_of(m_businessList.rows(), [this](const MybusinessDatum &one) {
        return one.businessId != id() &&
               (!PrefUtils::isStaffDevice() || permissionProvider->hasSubPermissionAny(one.businessId));
    });
}

void AddBusinesProvider::reset()
{
    m_selectedBusiness = {};
    BusinessPart::clearAll();
    m_businessList.clear();
    Q_EMIT selectedBusinessChanged();
}

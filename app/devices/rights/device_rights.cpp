/*
 * Builds an editable table from the loaded businesses, the module catalogue and the server's
 * granted list, and turns it back into the JSON that is sent whole. Businesses and catalogue must
 * be there first, because the rows are made from them and not from the granted list. A toggle
 * changes the table at once and is also recorded as a step, so that repeatedOn() can do the same
 * to a newer granted list. m_stored keeps the starting state for isChanged().
 */
#include "devices/rights/device_rights.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"

using namespace Qt::StringLiterals;

bool ModuleRights::isSelected(int subModule) const
{
    return isSubModuleGranted(permission[QString::number(subModule)]);
}

int ModuleRights::selectedCount() const
{
    // Counts offered sub-modules only; a granted one that is not offered here is left out, though
    // toJson() still sends it back.
    return int(std::ranges::count_if(
        offered, [this](int subModule) { return isSelected(subModule); }, &ModulewithsubListDatum::id));
}

void ModuleRights::select(int subModule, bool on)
{
    // Replaces the entry of this one sub-module, with both keys alike, and leaves the others in
    // permission as they came.
    permission[QString::number(subModule)] = QJsonObject{{u"status"_s, on}, {u"allow"_s, on}};
}

// Of two entries the later one counts, as on the device.
static QJsonObject entryOf(const QJsonArray &granted, int business, int module)
{
    // The search doesn't stop at a match, so a later one overwrites it. Without a match the object
    // stays empty and the module starts with no permissions.
    QJsonObject found;
    for (const QJsonValue &entry : granted) {
        if (reading::value<int>(entry[u"business_id"]) != business) continue;
        const QJsonArray modules = entry[u"module"].toArray();
        for (const QJsonValue &candidate : modules)
            if (reading::value<int>(candidate[u"module_id"]) == module) found = candidate.toObject();
    }
    return found;
}

DeviceRights::DeviceRights(const QJsonArray &granted) : m_stored(granted)
{
    for (const MybusinessDatum &shop : business->businessList()->rows()) {
        BusinessRights rights{shop.businessId, shop.bussinessName, {}};
        // A row is made for each module of the catalogue, granted or not, so that one not yet
        // granted can be switched on.
        for (const ModulewithsubListDatum &known : permissionProvider->moduleCatalog()) {
            const QJsonObject entry = entryOf(granted, shop.businessId, known.id);
            ModuleRights module{.moduleId = known.id,
                                .name = known.name,
                                .icon = known.icon,
                                .permission = entry[u"permission"].toObject(),
                                .offered = permissionProvider->getSubModulesOf(known.id, shop)};
            // The device uses a granted sub-module whatever the status says, so it must not look off.
            module.status = isModuleOn(entry[u"status"]) || module.selectedCount() > 0;
            rights.modules += module;
        }
        m_businesses += rights;
    }
    // Until here m_stored is the server's raw list, from which toJson() takes what has no row. Now
    // it becomes the table's own form, so that a mere difference in order or keys doesn't count as
    // a change.
    m_stored = toJson();
}

DeviceRights DeviceRights::repeatedOn(const QJsonArray &granted) const
{
    // Starts from the newer list and runs the steps in their order. If the user switched on module
    // 7 and the server has meanwhile gained module 5, the result has both. The toggles record
    // themselves again in the new object, so it can be repeated in its turn.
    DeviceRights rights(granted);
    for (const Step &step : m_steps)
        step(rights);
    return rights;
}

// A business may have been added on another device since our list was loaded, and a save replaces everything.
static QList<BusinessRights> withUnlisted(QList<BusinessRights> businesses, const QJsonArray &granted)
{
    for (const QJsonValue &entry : granted) {
        const int id = reading::value<int>(entry[u"business_id"]);
        const QJsonArray modules = entry[u"module"].toArray();
        for (const QJsonValue &module : modules) {
            const ModuleRights kept{.moduleId = reading::value<int>(module[u"module_id"]),
                                    .status = isModuleOn(module[u"status"]),
                                    .permission = module[u"permission"].toObject()};
            // An entry that is switched off and has no permissions would add nothing; one that is
            // on, or still has permissions, is kept.
            if (!id || !kept.moduleId || (!kept.status && kept.permission.isEmpty())) continue;
            auto rights = std::ranges::find(businesses, id, &BusinessRights::businessId);
            // The iterator is taken anew from insert(), since growing the list can invalidate the
            // old one.
            if (rights == businesses.end())
                rights =
                    businesses.insert(rights, {id, reading::value<QString>(entry[u"bussiness_name"]), {}});
            // Adds a module only where the table has none, so a row that the user has edited is
            // not overwritten by its stored state.
            if (!std::ranges::count(rights->modules, kept.moduleId, &ModuleRights::moduleId))
                rights->modules += kept;
        }
    }
    return businesses;
}

QJsonArray DeviceRights::toJson() const
{
    QJsonArray businesses;
    // Works on a copy: the added businesses and modules reach the JSON but never become rows to
    // edit.
    for (const BusinessRights &rights : withUnlisted(m_businesses, m_stored)) {
        QJsonArray modules;
        for (const ModuleRights &module : rights.modules)
            modules += QJsonObject{{u"module_id"_s, module.moduleId},
                                   {u"module_name"_s, reading::written(module.name)},
                                   {u"status"_s, module.status},
                                   {u"icon"_s, reading::written(module.icon)},
                                   {u"permission"_s, module.permission}};
        businesses += QJsonObject{{u"business_id"_s, rights.businessId},
                                  {u"bussiness_name"_s, reading::written(rights.name)},
                                  {u"module"_s, modules}};
    }
    return businesses;
}

ModuleRights *DeviceRights::find(int business, int module)
{
    for (BusinessRights &rights : m_businesses)
        for (ModuleRights &candidate : rights.modules)
            if (rights.businessId == business && candidate.moduleId == module) return &candidate;
    return nullptr;
}

void DeviceRights::toggleModule(int business, int module, bool on)
{
    // Recorded before the search, so a module without a row here can still be switched when the
    // step is repeated on a table that has it. The step holds plain values and acts on the object
    // it is given, so it survives copies of this one.
    m_steps += [=](DeviceRights &rights) { rights.toggleModule(business, module, on); };
    ModuleRights *rights = find(business, module);
    if (!rights) return;
    rights->status = on;
    // Switching on selects no sub-module; the user has to choose. Switching off deselects the
    // offered ones, as a selected one would turn the module on again when the table is next built
    // from this JSON.
    if (on) return;
    for (const ModulewithsubListDatum &subModule : std::as_const(rights->offered))
        rights->select(subModule.id, false);
}

void DeviceRights::toggleSubModule(int business, int module, int subModule, bool on)
{
    m_steps += [=](DeviceRights &rights) { rights.toggleSubModule(business, module, subModule, on); };
    ModuleRights *rights = find(business, module);
    if (!rights) return;
    rights->select(subModule, on);
    // The module follows its sub-modules: with 11 and 12 selected, taking 11 away leaves it on and
    // taking 12 away too switches it off. A selected one that is locked doesn't hold it on. All
    // keys of permission count here, not just the offered ones.
    rights->status = std::ranges::any_of(rights->permission.keys(), [&](const QString &key) {
        return rights->isSelected(key.toInt()) && !permissionProvider->isPosLocked(business, key.toInt());
    });
}

bool DeviceRights::hasAtLeastOneModuleEnabled() const
{
    return std::ranges::any_of(m_businesses, [](const BusinessRights &rights) {
        return std::ranges::any_of(rights.modules, &ModuleRights::status);
    });
}

std::optional<QString> DeviceRights::findModuleMissingSubModuleSelection() const
{
    // Gives the first such module in the order of the businesses. A module that offers no
    // sub-modules needs none, so its status alone is enough.
    for (const BusinessRights &rights : m_businesses)
        for (const ModuleRights &module : rights.modules)
            if (module.status && !module.offered.isEmpty() && !module.selectedCount()) return module.name;
    return std::nullopt;
}

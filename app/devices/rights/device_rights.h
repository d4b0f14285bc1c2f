#pragma once
#include "business/permissions/module_catalogue.h"
#include <functional>

// What a device may use of one module, in one business.
struct ModuleRights {
    int moduleId = 0;
    QString name = {};
    QString icon = {};
    bool status = false;
    QJsonObject permission; // by sub-module; what is not switched here goes back as it came
    QList<ModulewithsubListDatum> offered = {};

    bool isSelected(int subModule) const;
    int selectedCount() const; // of the offered ones
    bool isGranted() const { return offered.isEmpty() ? status : selectedCount() > 0; }
    void select(int subModule, bool on);
};

struct BusinessRights {
    int businessId = 0;
    QString name;
    QList<ModuleRights> modules;
};

// The rights of one device while they are edited: every module of the catalogue in every business.
class DeviceRights {
public:
    DeviceRights() = default;
    explicit DeviceRights(
        const QJsonArray &granted); // the server's list; businesses and catalogue are loaded

    const QList<BusinessRights> &permissionData() const { return m_businesses; }
    QJsonArray toJson() const; // with what is granted in a business or module that this device doesn't know
    bool isChanged() const { return toJson() != m_stored; }

    // What the server has now, with what was done to these. It takes them only whole, and another device may
    // have changed them.
    DeviceRights repeatedOn(const QJsonArray &granted) const;

    void toggleModule(int business, int module, bool on);
    void toggleSubModule(int business, int module, int subModule, bool on);

    bool hasAtLeastOneModuleEnabled() const;
    std::optional<QString> findModuleMissingSubModuleSelection() const; // its name

private:
    using Step = std::function<void(DeviceRights &)>;

    ModuleRights *find(int business, int module);

    QList<BusinessRights> m_businesses;
    QJsonArray m_stored;
    QList<Step> m_steps; // what was done since
};

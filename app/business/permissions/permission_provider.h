#pragma once
#include "business/mybusiness_datum.h"
#include "business/permissions/module_catalogue.h"
#include "business/permissions/module_permission.h"
#include "core/pages/answer.h"
#include "core/provider.h"
#include <QCoroTask>
#include <QMap>

class PermissionProvider;
inline constexpr Provider<PermissionProvider> permissionProvider;

// What this device may use of the point of sale, for each business. Every screen that leads to a sub-module
// asks here. The owner's device may use all that a business has; a staff device needs a grant as well, and
// what is not known yet is not granted.
class PermissionProvider : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(PermissionProvider, permissionProvider)

    enum SubModule {
        Tables = 5,
        KitchenDisplay = 6,
        Stock = 8,
        Units = 9,
        Invoices = 10,
        EditBusiness = 11,
        Parties = 12,
        AddProduct = 13,
        BarcodeLabels = 14,
        Ledger = 15,
        SaleInvoice = 16,
        SaleReturn = 17,
        Purchase = 18,
        UpiIds = 20,
        Printers = 21,
        InvoiceSetup = 33,
        TableMaster = 34,
        MenuLabels = 36,
        PurchaseReport = 37,
        SaleReport = 38,
        SaleReturnReport = 39,
        PosSettings = 41,
        SettleBills = 43
    };
    Q_ENUM(SubModule)

    // At the start: what is known from the last run, then what the server says now.
    bool loadCachedDevicePermissionOnly();
    QCoro::Task<void> ensureModuleCatalogLoaded(); // who asks meanwhile waits for the same load
    QCoro::Task<bool> getModuleswithSubmodules();
    // This device's own. A withdrawal is told only once, so after a failure it goes on asking, quietly.
    QCoro::Task<bool> getSinglepermission(QString deviceId);
    void resetPermissionState();

    Q_INVOKABLE bool hasSubPermission(const MybusinessDatum &business, int subModule) const;
    bool isSubModuleAvailableForBusiness(const MybusinessDatum &business, int subModule) const;

    // The sub-modules of any module that the business has, in the catalogue's order.
    QList<ModulewithsubListDatum> getSubModulesOf(int module, const MybusinessDatum &business) const;
    bool isPosLocked(int business, int subModule) const;
    void takePosGate(const QJsonObject &businesses); // it comes with the rights of other devices, too

    // What was granted to this device as such, whether the business has it or not.
    bool hasSubPermissionAny(int business) const;
    QList<int> businessesWithRights() const;
    QList<int> getEnabledSubModuleIds(const MybusinessDatum &business) const; // and the business has it

    bool loading() const { return m_loading; } // the catalogue, or this device's rights
    bool devicePermissionLoaded() const { return m_devicePermissionLoaded; }
    const QList<ModulePermission> &devicePermission() const { return m_devicePermission; }
    const QList<ModulewithsubListDatum> &moduleCatalog() const { return m_moduleCatalog; }

Q_SIGNALS:
    void changed();
    void loadingChanged();

private:
    PermissionProvider() = default;
    QCoro::Task<void> loadModuleCatalog(Answer done);
    void loadModuleCatalogFromCache();
    void takeModuleCatalog(const QJsonObject &reply);
    QCoro::Task<bool> readRights(QString deviceId, int failures);
    void parsePosGate(const QJsonObject &businesses);
    QList<int> granted(int business) const;

    QList<ModulewithsubListDatum> m_moduleCatalog;
    std::optional<Answer> m_moduleCatalogLoad;
    QMap<int, QMap<int, bool>> m_posGate; // business, sub-module: whether the business has it
    QList<ModulePermission> m_devicePermission;
    bool m_devicePermissionLoaded = false;
    int m_loading = 0;
    int m_rightsAsked = 0;
    int m_rightsTaken = 0; // the question whose answer is held
};

#include "business/pos_entries.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"

using namespace Qt::StringLiterals;
using Permissions = PermissionProvider;

const QList<QuickActionItem> &quickActions()
{
    static const QList<QuickActionItem> actions{
        {u"stockin"_s, u"inventory_2"_s, QT_TR_NOOP(u"stockin"_s), Permissions::Stock},
        {u"ledger"_s, u"account_balance_wallet"_s, QT_TR_NOOP(u"ledger"_s), Permissions::Ledger},
        {u"settle_amount"_s, u"wallet"_s, QT_TR_NOOP(u"Settle"_s), Permissions::SettleBills},
        {u"tables"_s, u"table_bar"_s, QT_TR_NOOP(u"Tables"_s), Permissions::Tables},
        {u"kitchen"_s, u"soup_kitchen"_s, QT_TR_NOOP(u"Kitchen"_s), Permissions::KitchenDisplay},
        {u"more"_s, u"more_horiz"_s, QT_TR_NOOP(u"more"_s), 0},
    };
    return actions;
}

const QList<int> &posSubModuleIds()
{
    static const QList<int> ids{9, 11, 12, 13, 14, 17, 18, 19, 20, 21, 23, 33, 34, 36, 37, 38, 39, 41};
    return ids;
}

const QList<PosScreen> &posSubModuleScreens()
{
    static const QList<PosScreen> screens{
        {Permissions::Invoices,
         u"NewInvoiceTab"_s,
         {{u"showAppBar"_s, true}, {u"showProductListBack"_s, false}},
         QT_TR_NOOP(u"Invoice"_s),
         u"receipt_long"_s},
        {Permissions::Ledger,
         u"PartyListScreen"_s,
         {{u"selectMode"_s, false}, {u"showBackButton"_s, true}, {u"showContactsTab"_s, false}},
         QT_TR_NOOP(u"ledger"_s),
         u"account_balance_wallet"_s},
        {Permissions::Stock,
         u"InvoiceProductList"_s,
         {{u"stockType"_s, AddBusinesProvider::StockEdit}, {u"showBackButton"_s, false}},
         QT_TR_NOOP(u"stockin"_s),
         u"inventory_2"_s},
    };
    return screens;
}

PosScreen resolvePosEntryScreen(const MybusinessDatum &business)
{
    const QList<int> enabled = permissionProvider->getEnabledSubModuleIds(business);
    for (const PosScreen &screen : posSubModuleScreens())
        if (enabled == QList{screen.subModuleId}) return screen;
    return {.page = u"NewInvoiceDashboard"_s, .properties = {{u"isRoot"_s, true}}};
}

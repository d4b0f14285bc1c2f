#include "shell/notifications/my_router.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/pages/errand.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"

using namespace Qt::StringLiterals;

struct Route {
    QString name;
    QString page;
    QVariantMap properties;
    std::optional<PermissionProvider::SubModule> right = {};
};

void MyRouter::navigate(const QString &name)
{
    static const QList<Route> routes{
        {u"home"_s, u"HomePage"_s, {}},
        {u"running_order"_s, u"RestroTable"_s, {{u"initialTab"_s, 1}}, PermissionProvider::Tables},
        {u"kitchen_order"_s, u"KitchenDisplayScreen"_s, {}, PermissionProvider::KitchenDisplay},
        {u"settings"_s, u"SettingScreen"_s, {}},
        {u"page"_s, u"NodataPage"_s, {}},
    };
    // Nothing opens before the sign-in, nor past a forced update.
    if (!rootNavigator->holds(u"BottomBar"_s)) return;
    const auto route = std::ranges::find(routes, name, &Route::name);
    if (route == routes.end()) return;
    if (route->right && !permissionProvider->hasSubPermission(business->selectedBusiness(), *route->right))
        return utils::showWarning(qsTr("notauthorized"));

    // Over what the user has open, so that a bill in the making is still there afterwards.
    const PanelPage *open = panelNavProvider->current();
    const bool isOpen = open && open->name() == route->page && open->properties() == route->properties;
    if (isOpen) return;
    Errand::begin();
    panelNavProvider->push(route->page, route->properties);
}

#include "media/open_over.h"
#include "core/pages/this_page.h"
#include "dialogs/dialogs.h"
#include "navigation/nav_router.h"
#include "navigation/root_navigator.h"

Answer openOver(const QObject *from, bool useNavigator, const QString &name, const QVariantMap &properties)
{
    OpenPage *page = ThisPage::of(from);
    if (qobject_cast<Sheet *>(page)) return Util::showAdaptiveSheet(name, properties, true, false);
    return NavRouter::push(useNavigator || rootNavigator->stack().contains(page), name, properties);
}

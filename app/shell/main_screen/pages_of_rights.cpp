#include "shell/main_screen/pages_of_rights.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "business/pos_entries.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"

// Not the menu "More", which follows the rights by itself.
static QList<PosEntry> permitted()
{
    QList<PosEntry> entries = posEntries();
    entries.removeIf([](const PosEntry &entry) {
        return !entry.subModuleId ||
               !permissionProvider->hasSubPermission(business->selectedBusiness(), entry.subModuleId);
    });
    return entries;
}

// A page may have been given more than its entry names, such as the business.
static bool leadTo(const QList<PosEntry> &entries, const OpenPage *page)
{
    return std::ranges::any_of(entries, [page](const PosEntry &entry) {
        QVariantMap asEntry = page->properties();
        asEntry.insert(entry.properties);
        return entry.page == page->name() && asEntry == page->properties();
    });
}

static QList<QPointer<OpenPage>> openPages()
{
    QList<QPointer<OpenPage>> pages;
    const ObjectList *lists[] = {openDialogs->sheets(), panelNavProvider->livePages()};
    for (const ObjectList *list : lists)
        for (int row = 0; row < list->rowCount(); ++row)
            pages += list->index(row).data(Qt::UserRole).value<OpenPage *>();
    return pages;
}

static void closeWithdrawn(const QList<PosEntry> &before, const QList<PosEntry> &now)
{
    for (const QPointer<OpenPage> &page : openPages()) {
        if (!page || !page->isOpen() || !leadTo(before, page) || leadTo(now, page)) continue;
        page->close();
        utils::showWarning(qsTr("notauthorized"));
    }
}

void closePagesWithTheirRight(QObject *mainScreen)
{
    const auto follow = [shown = business->id(), held = permitted()]() mutable {
        if (permissionProvider->moduleCatalog().isEmpty()) return; // unknown is not withdrawn
        const QList<PosEntry> before = std::exchange(held, permitted());
        if (std::exchange(shown, business->id()) == business->id()) closeWithdrawn(before, permitted());
    };
    QObject::connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, mainScreen,
                     follow);
}

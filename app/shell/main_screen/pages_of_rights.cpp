#include "shell/main_screen/pages_of_rights.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "shell/main_screen/close_pages.h"
#include "shell/main_screen/root_screen.h"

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
static bool leadTo(const QList<PosEntry> &entries, const Errand &errand)
{
    return std::ranges::any_of(entries, [&](const PosEntry &entry) {
        QVariantMap asEntry = errand.properties;
        asEntry.insert(entry.properties);
        return entry.page == errand.page && asEntry == errand.properties;
    });
}

PagesOfRights::PagesOfRights(QObject *parent)
    : QObject(parent),
      m_business(business->id()),
      m_held(permitted())
{
    connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, this,
            &PagesOfRights::follow);
}

bool PagesOfRights::holdsLastBill() const
{
    return std::ranges::any_of(m_lastBills, [](const auto &page) { return page && page->isOpen(); });
}

void PagesOfRights::follow()
{
    if (permissionProvider->moduleCatalog().isEmpty()) return; // unknown is not withdrawn
    const QList<PosEntry> before = std::exchange(m_held, permitted());
    if (std::exchange(m_business, business->id()) == business->id()) closeWithdrawn(before);
}

void PagesOfRights::closeWithdrawn(const QList<PosEntry> &before)
{
    const auto isWithdrawn = [&](const OpenPage *page) {
        return leadTo(before, *page->errand()) && !leadTo(m_held, *page->errand());
    };
    QSet<const Errand *> finishedFirst;
    for (OpenPage *page : OpenPage::all()) {
        if (!page->isOpen() || !page->isFinishedFirst || !isWithdrawn(page)) continue;
        finishedFirst += page->errand().get();
        m_lastBills += page;
        // Once its receipt has opened.
        connect(page, &OpenPage::closed, this, &PagesOfRights::lastBillClosed, Qt::QueuedConnection);
    }

    bool hasClosed = false;
    closePages([&](const OpenPage *page) {
        const bool closes = isWithdrawn(page) && !finishedFirst.contains(page->errand().get());
        hasClosed = hasClosed || closes;
        return closes;
    });
    // Whoever is finishing a bill would take it for that, and one of the first screens says the same.
    if (hasClosed && finishedFirst.isEmpty() && resolveRoot() != RootScreen::noAuthorized)
        utils::showWarning(qsTr("notauthorized"));
}

#include "home/offered_entries.h"
#include "business/add_busines_provider.h"
#include "business/new_product.h"
#include "business/open_entry.h"
#include "core/pages/errand.h"
#include "dialogs/dialogs.h"
#include "home/discard_input.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;
using Place = PosEntry::Place;

static const std::pair<Place, const char *> sectionTitles[] = {
    {Place::Business, QT_TR_NOOP("business")}, {Place::Masters, QT_TR_NOOP("billmaster")},
    {Place::Sell, QT_TR_NOOP("sell")},         {Place::Purchase, QT_TR_NOOP("purchase")},
    {Place::Reports, QT_TR_NOOP("reports")},   {Place::Settings, QT_TR_NOOP("settings")},
};

OfferedEntries::OfferedEntries(QObject *parent) : QObject(parent)
{
    connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, this,
            &OfferedEntries::follow);
    follow();
}

// Rights are read anew with each connection; the buttons stay unless they have changed.
void OfferedEntries::follow()
{
    const MybusinessDatum &selected = business->selectedBusiness();
    QList<PosEntry> entries =
        permittedEntries(Place::InvoiceCard, selected) + permittedEntries(Place::QuickAction, selected);
    for (const auto &[place, title] : sectionTitles)
        entries += permittedEntries(place, selected);
    if (std::exchange(m_entries, entries) != entries) Q_EMIT changed();
}

QVariantList OfferedEntries::at(Place place) const
{
    QVariantList entries;
    for (const PosEntry &entry : m_entries)
        if (entry.place == place) entries += QVariant::fromValue(entry);
    return entries;
}

QVariantList OfferedEntries::sections() const
{
    QVariantList sections;
    for (const auto &[place, title] : sectionTitles)
        if (const QVariantList entries = at(place); !entries.isEmpty())
            sections += QVariantMap{{u"title"_s, QString::fromLatin1(title)}, {u"entries"_s, entries}};
    return sections;
}

// A root closes the pages of the other pane.
static QCoro::Task<void> openAsRoot(PosEntry entry)
{
    if (!co_await mayDiscardInput()) co_return;
    Errand::begin();
    panelNavProvider->setRoot(entry.page, entry.properties);
}

void OfferedEntries::open(const QVariant &chosen)
{
    auto entry = chosen.value<PosEntry>();
    Errand::begin();
    switch (entry.opens) {
    case PosEntry::Opens::PageOfBusiness:
        entry.properties.insert(u"business"_s, QVariant::fromValue(business->selectedBusiness()));
        [[fallthrough]];
    case PosEntry::Opens::Page:
        openAsPage(entry);
        break;
    case PosEntry::Opens::Root:
        openAsRoot(entry);
        break;
    case PosEntry::Opens::Sheet:
        Util::showAdaptiveSheet(entry.page, entry.properties);
        break;
    case PosEntry::Opens::NewProduct:
        beginProduct();
        break;
    }
}

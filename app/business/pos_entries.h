#pragma once
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

struct ModulewithsubListDatum;
struct MybusinessDatum;

// A way into a sub-module of the point of sale: where it is offered, how it looks, and what it opens.
struct PosEntry {
    Q_GADGET
    QML_VALUE_TYPE(posEntry)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
    Q_PROPERTY(QString page MEMBER page CONSTANT)
    Q_PROPERTY(QVariantMap properties MEMBER properties CONSTANT)
public:
    // From Business on: the sections of the menu "More".
    enum class Place { InvoiceCard, QuickAction, Tab, Business, Masters, Sell, Purchase, Reports, Settings };
    enum class Opens { Page, Root, Sheet, PageOfBusiness, NewProduct };

    Place place = Place::Tab;
    int subModuleId = 0; // 0: offered with any of posSubModuleIds()
    QString label;       // the key of a text
    QString icon;
    QString page;
    QVariantMap properties = {};
    Opens opens = Opens::Page;
    QString right = {}; // the text's key among the rights, where the label says too little

    bool operator==(const PosEntry &) const = default;
};

const QList<PosEntry> &posEntries();

// Those that this device may use for that business, in their order. Without a business there are none.
QList<PosEntry> permittedEntries(PosEntry::Place place, const MybusinessDatum &business);

// The first way to that page.
std::optional<PosEntry> permittedEntry(const QString &page, const MybusinessDatum &business);

// What a right is called on screen. One that has no entry keeps the server's name.
QString titleOfRight(const ModulewithsubListDatum &subModule);

// What lies behind the quick action "more" and is no quick action itself.
const QList<int> &posSubModuleIds();

// Of all that the point of sale offers, each once.
QList<int> permittedSubModules(const MybusinessDatum &business);

// For callers outside: the tab of the only sub-module that this device may use, else the dashboard. It
// doesn't decide what the till opens with: resolveRoot() does, in shell/main_screen/root_screen.h.
PosEntry resolvePosEntryScreen(const MybusinessDatum &business);

#pragma once
#include <QVariantMap>
#include <QtQml/qqmlregistration.h>

struct MybusinessDatum;

// One of the quick actions on the dashboard.
struct QuickActionItem {
    QString key;
    QString icon;
    QString label;
    int subModuleId; // 0: shown when any of posSubModuleIds() is permitted
};
const QList<QuickActionItem> &quickActions();

// What lies behind the quick action "more".
const QList<int> &posSubModuleIds();

// A sub-module's own screen, as a page to open or to show in a tab.
struct PosScreen {
    Q_GADGET
    QML_VALUE_TYPE(posScreen)
    Q_PROPERTY(QString page MEMBER page CONSTANT)
    Q_PROPERTY(QVariantMap properties MEMBER properties CONSTANT)
    Q_PROPERTY(QString label MEMBER label CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
public:
    int subModuleId = 0;
    QString page;
    QVariantMap properties;
    QString label;
    QString icon;

    bool operator==(const PosScreen &) const = default;
};
const QList<PosScreen> &posSubModuleScreens();

// What the point of sale opens with: the screen of the only sub-module that this device may use, else the
// dashboard.
PosScreen resolvePosEntryScreen(const MybusinessDatum &business);

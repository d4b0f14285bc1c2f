#pragma once
#include <QCoroTask>

struct ShortcutConfig {
    QString id;
    QString label;
    QString iconFile; // in our assets
    QString icon;     // the launcher's own name for it
};

// What the system's launcher offers with our icon. A system without such a launcher has no native channel.
class AppShortcutManager {
public:
    static QCoro::Task<void> setupAppShortcuts(QString accountBook, QString newChat, QString pos,
                                               QString profile);
    static QCoro::Task<void> updateShortcuts(QList<ShortcutConfig> shortcuts);
    static QCoro::Task<void> removeAllShortcuts();
};

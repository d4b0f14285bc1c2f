#include "shell/notifications/app_shortcut_manager.h"
#include "core/assets.h"
#include "platform/platform_services.h"
#include <QFile>
#include <QJsonArray>
#include <QJsonObject>

using namespace Qt::StringLiterals;

QCoro::Task<void> AppShortcutManager::setupAppShortcuts(QString accountBook, QString newChat, QString pos,
                                                        QString profile)
{
    return updateShortcuts({
        {u"new_chat"_s, newChat, u"svg/shortcut/new_chat.png"_s, u"ic_shortcut_new_chat"_s},
        {u"pos"_s, pos, u"svg/shortcut/pos-outline.png"_s, u"ic_shortcut_pos"_s},
        {u"rovadoruz"_s, accountBook, u"svg/shortcut/tessam_book.png"_s, u"ic_shortcut_rovadoruz"_s},
        {u"profile"_s, profile, u"svg/shortcut/profile.png"_s, u"ic_shortcut_profile"_s},
    });
}

QCoro::Task<void> AppShortcutManager::updateShortcuts(QList<ShortcutConfig> shortcuts)
{
    NativeChannel *launcher = platformServices().nativeChannel.get();
    if (!launcher) co_return;

    QJsonArray entries;
    for (const ShortcutConfig &shortcut : shortcuts) {
        QJsonObject entry{{u"id"_s, shortcut.id}, {u"label"_s, shortcut.label}, {u"icon"_s, shortcut.icon}};
        QFile icon(Assets::path(shortcut.iconFile));
        if (icon.open(QFile::ReadOnly))
            entry[u"iconBase64"_s] = QString::fromLatin1(icon.readAll().toBase64());
        entries.append(entry);
    }
    co_await launcher->invokeMethod(u"setDynamicShortcuts"_s, QJsonObject{{u"shortcuts"_s, entries}});
}

QCoro::Task<void> AppShortcutManager::removeAllShortcuts()
{
    if (NativeChannel *launcher = platformServices().nativeChannel.get())
        co_await launcher->invokeMethod(u"clearDynamicShortcuts"_s);
}

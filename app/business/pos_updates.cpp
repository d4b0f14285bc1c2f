#include "business/pos_updates.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "server/live/chat_user_list_provider.h"
#include "server/record.h"
#include <QSet>
#include <QUuid>

using namespace Qt::StringLiterals;

static constexpr qint64 endOfBurst = 300;

static std::vector<std::function<bool(const QJsonObject &)>> applications;
static std::vector<std::function<void(int)>> reloads;

void PosUpdates::onUpdate(std::function<bool(const QJsonObject &)> apply)
{
    applications.push_back(std::move(apply));
}

void PosUpdates::onReload(std::function<void(int)> reload)
{
    reloads.push_back(std::move(reload));
}

static bool changesWhatIsShown(const QJsonObject &update)
{
    static const QSet<QString> actions{"sendtokot",    "updatekitchen_status", "settlebill",
                                       "addguest",     "deleteguest",          "mergetable",
                                       "unmergetable", "invoice_update"};
    return actions.contains(update["action"].toString());
}

static bool isOfSelectedBusiness(const QJsonObject &update)
{
    const QJsonValue of = update.contains("businessid") ? update["businessid"] : update["business_id"];
    const QString changed = reading::value<QString>(of);
    return business->id() && (changed.isEmpty() || changed == QString::number(business->id()));
}

void PosUpdates::receive(const QJsonObject &update)
{
    bool isDone = false;
    for (const auto &apply : applications)
        if (apply(update)) isDone = true;
    if (isDone || !changesWhatIsShown(update) || !isOfSelectedBusiness(update)) return;

    static int newest = 0;
    Clock::after(endOfBurst, [number = ++newest] {
        if (number != newest || !business->id()) return;
        for (const auto &reload : reloads)
            reload(business->id());
    });
}

void PosUpdates::send(const QString &action, int business, QJsonObject details)
{
    details.insert(u"action"_s, action);
    details.insert(u"businessid"_s, QString::number(business));
    details.insert(u"user_id"_s, chatUserListProvider->userId());
    details.insert(u"device_session_id"_s, deviceSessionId());
    chatUserListProvider->socket()->send(u"pos_update"_s, details);
}

void PosUpdates::sendInvoiceUpdate(int business, const QString &orderId)
{
    send(u"invoice_update"_s, business,
         {{u"order_id"_s, orderId.isEmpty() ? QJsonValue() : orderId}, {u"status"_s, u"1"_s}});
}

QString PosUpdates::deviceSessionId()
{
    static const QString id = QUuid::createUuid().toString(QUuid::WithoutBraces);
    return id;
}

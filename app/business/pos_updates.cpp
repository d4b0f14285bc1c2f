#include "business/pos_updates.h"
#include "business/add_busines_provider.h"
#include "core/clock.h"
#include "server/live/chat_user_list_provider.h"
#include "server/record.h"
#include <QUuid>

using namespace Qt::StringLiterals;

static constexpr qint64 endOfBurst = 300;

struct Reload {
    std::function<void()> work;
    QSet<QString> actions;
};

static std::vector<std::function<void(const QJsonObject &)>> applications;
static std::vector<Reload> reloads;

void PosUpdates::onUpdate(std::function<void(const QJsonObject &)> apply)
{
    applications.push_back(std::move(apply));
}

void PosUpdates::onReload(std::function<void()> reload, const QSet<QString> &actions)
{
    reloads.push_back({std::move(reload), actions});
}

static bool isOfSelectedBusiness(const QJsonObject &update)
{
    QString changed = reading::value<QString>(update["businessid"]);
    if (changed.isEmpty()) changed = reading::value<QString>(update["business_id"]);
    return business->id() && (changed.isEmpty() || changed == QString::number(business->id()));
}

static void reloadAfterBurst(const QString &action)
{
    static int newest = 0;
    static QSet<QString> burst;
    burst.insert(action);
    Clock::after(endOfBurst, [number = ++newest] {
        if (number != newest) return;
        const QSet<QString> actions = std::exchange(burst, {});
        for (const Reload &reload : reloads)
            if (business->id() && reload.actions.intersects(actions)) reload.work();
    });
}

void PosUpdates::receive(const QJsonObject &update)
{
    if (!isOfSelectedBusiness(update)) return;
    const QString action = update["action"].toString();
    // The ids of a kitchen status are filled in by the server, so they are news to the sender too.
    if (update["device_session_id"] != deviceSessionId() || action == u"updatekitchen_status")
        for (const auto &apply : applications)
            apply(update);
    reloadAfterBurst(action);
}

static void announce(const QString &action, QJsonObject details)
{
    details.insert(u"action"_s, action);
    details.insert(u"user_id"_s, liveChannel->userId());
    liveChannel->socket()->send(u"pos_update"_s, details, SocketIoClient::MayComeTwice);
}

void PosUpdates::send(const QString &action, int business, QJsonObject details)
{
    details.insert(u"businessid"_s, QString::number(business));
    details.insert(u"device_session_id"_s, deviceSessionId());
    announce(action, details);
}

void PosUpdates::sendKitchenStatus(int business)
{
    announce(u"updatekitchen_status"_s,
             {{u"business_id"_s, QString::number(business)}, {u"device_id"_s, liveChannel->deviceId()}});
}

void PosUpdates::sendSettlementDone(int business, const QString &orderId)
{
    announce(u"settlement_done"_s, {{u"businessid"_s, QString::number(business)}, {u"orderId"_s, orderId}});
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

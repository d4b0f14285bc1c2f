#pragma once
#include <QJsonObject>
#include <QSet>
#include <functional>

// What is done at the tills and tables of the selected business, here and on its other devices
// ("pos_update"). A feature says in its setup.cpp what follows:
//
//     PosUpdates::onUpdate([](const QJsonObject &update) { ... }); // at once
//     PosUpdates::onReload([] { ... }, {u"addguest"_s, ...});      // once, after a burst with one of these
class PosUpdates {
public:
    // For what other devices have done: this one has applied its own changes already. Only a kitchen's status
    // and a settled bill come back to their sender.
    static void onUpdate(std::function<void(const QJsonObject &update)> apply);

    // After a burst that had one of the actions, also of this device's own. It brings what the business shows
    // up to date, without emptying it first.
    static void onReload(std::function<void()> reload, const QSet<QString> &actions);

    static void receive(const QJsonObject &update);

    // Tells the account's devices, this one too. Without a connection it goes out when that is back; it may
    // come twice, if the connection died just then.
    static void send(const QString &action, int business, QJsonObject details = {});
    static void sendInvoiceUpdate(int business, const QString &orderId = {}); // a bill was saved or paid
    static void sendKitchenStatus(int business);
    static void sendSettlementDone(int business, const QString &orderId);

    // Made once for each run. By it a device knows its own updates.
    static QString deviceSessionId();
};

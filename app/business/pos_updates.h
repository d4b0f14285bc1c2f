#pragma once
#include <QJsonObject>
#include <functional>

// What is done at the tills and tables of a business, here and on its other devices ("pos_update"). A feature
// says in its setup.cpp what follows:
//
//     PosUpdates::onUpdate([](const QJsonObject &update) { ... });       // at once
//     PosUpdates::onReload([](int business) { ... });                    // once, after a burst of them
class PosUpdates {
public:
    // True: that was all, nothing has to be reloaded for this update.
    static void onUpdate(std::function<bool(const QJsonObject &update)> apply);

    // Brings what the selected business shows up to date, without emptying it first.
    static void onReload(std::function<void(int business)> reload);

    static void receive(const QJsonObject &update);

    // Tells the account's devices, this one too. Without a connection it goes out when that is back.
    static void send(const QString &action, int business, QJsonObject details = {});
    static void sendInvoiceUpdate(int business, const QString &orderId = {}); // a bill was saved or paid

    // Made once for each run. By it a device knows its own updates.
    static QString deviceSessionId();
};

#pragma once
#include "business/tests/fresh_shop.h"
#include "dialogs/tests/snack_bars.h"
#include "restaurant/restaurant_provider.h"
#include <QUuid>

using namespace Qt::StringLiterals;

inline constexpr int kirana = 1, bhojanalay = 2; // the businesses of the start data

inline TableList *tables()
{
    return restaurantProvider->tableList();
}
inline KitchenDisplay *kitchen()
{
    return restaurantProvider->kitchenDisplay();
}
inline PendingBills *pending()
{
    return restaurantProvider->pendingBills();
}

// The restaurant with its four free tables and further ones from 5 on, each with a guest, who share the
// lines. Guests and lines are numbered from 1. Floor and kitchen display are loaded.
[[nodiscard]] inline bool openEvening(StandInServer &server, int guests, int lines, int requested = 0)
{
    if (!openFreshShop(server, bhojanalay)) return false;
    server.control(
        u"fill_restaurant"_s,
        {{"business_id", bhojanalay}, {"tables", guests}, {"lines", lines}, {"requested", requested}});
    takeSnackBars();
    return await(tables()->RestroTableList()) && await(kitchen()->KitchenDisplayList());
}

constexpr int sessionOf(int guest) // as the stand-in numbers them
{
    return 5000 + guest;
}

inline QString finalizePath(int guest)
{
    return u"pos/kot/session/%1/finalize"_s.arg(sessionOf(guest));
}

// A call as another device makes it: nothing here hears of it.
inline bool callElsewhere(HttpMethod method, const QString &path, QJsonObject body = {})
{
    body.insert(u"business_id"_s, bhojanalay);
    const Reply reply = path.endsWith(u"unmerge") || path.endsWith(u"payment/add")
                            ? await(Api::formdatarequest(u"elsewhere"_s, method, path, FormData(body)))
                            : await(Api::request(u"elsewhere"_s, method, path, body));
    return reply.succeeded() || reply.succeeded("success");
}

// A line of a ticket, at 20 a portion.
inline QJsonObject portions(int count, const QString &clientItemId = QUuid::createUuid().toString())
{
    const Reply menu =
        await(Api::request(u"menu"_s, HttpMethod::get, u"pos/tablelist"_s, {{"business_id", bhojanalay}}));
    const int dish = menu.list<RestrotableDatum>("data").value(4).guests.value(0).lines().value(0).stockId;
    return {{"client_item_id", clientItemId}, {"stock_id", dish},       {"status", "2"}, {"rate", 20},
            {"total_amount", 20 * count},     {"product_name", "Chai"}, {"qty", count},  {"iskot_allow", 1}};
}

inline bool orderElsewhere(int guest, const QJsonArray &items)
{
    return callElsewhere(HttpMethod::post, u"pos/kot"_s,
                         {{"party_id", 0}, {"session_id", sessionOf(guest)}, {"items", items}});
}

// "g2?:13" is guest 2, who has asked for his bill, with a pending and a ready line; a local line is "n".
inline QString sketchOf(const TableGuest &guest)
{
    QString sketch = u"g%1%2:"_s.arg(guest.id).arg(guest.isBillRequested() ? u"?"_s : QString());
    for (const KitchenDisplayItem &line : guest.lines())
        sketch += line.isLocal() ? u"n"_s : codeOf(line.kitchenStatus);
    return sketch;
}

// Each table by its code, with ">" and its group, and its guests.
inline QString floorSketch()
{
    QStringList parts;
    for (const RestrotableDatum &table : tables()->rows()) {
        parts += table.tableCode + (table.mergeGroupId ? u">%1"_s.arg(*table.mergeGroupId) : QString());
        for (const TableGuest &guest : table.guests)
            parts += sketchOf(guest);
    }
    return parts.join(u' ');
}

inline QString kitchenSketch()
{
    QStringList parts;
    for (const TableGuest &guest : kitchen()->guests())
        parts += sketchOf(guest);
    return parts.join(u' ');
}

inline QString linesOnServer(int guest)
{
    if (!await(kitchen()->KitchenDisplayList()) || !kitchen()->guest(guest)) return u"none"_s;
    QStringList parts;
    for (const KitchenDisplayItem &line : kitchen()->guest(guest)->lines())
        parts += u"%1 %2 at %3"_s.arg(line.qty).arg(line.nameWithUnit()).arg(line.rate);
    return parts.join(u", "_s);
}

#include "restaurant/floor/remove_guest.h"
#include "core/formats/money.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "restaurant/floor/floor_changes.h"
#include "restaurant/kitchen/cancelling.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/order/settle_table_bill.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

static QList<KitchenDisplayItem> openLines(const TableGuest &guest)
{
    QList<KitchenDisplayItem> lines = guest.lines();
    lines.removeIf([](const KitchenDisplayItem &line) { return line.isCancelled(); });
    return lines;
}

template <typename Lines>
static QString dishes(const Lines &lines)
{
    QStringList texts;
    for (const auto &line : lines)
        texts += line.text();
    return texts.join(u", "_s);
}

static dialogs::Question questionAbout(const TableGuest &guest)
{
    const QList<KitchenDisplayItem> sent = openLines(guest);
    const GuestOrder order = guestOrders->of(guest.id);
    QStringList message{restaurantProvider->nameOf(guest.id)};
    if (!sent.isEmpty())
        message +=
            qsTr("floorremoveunpaid", {{"amount", Money::rupees(guest.total())}, {"dishes", dishes(sent)}});
    if (!order.isEmpty())
        message += qsTr("floorremoveunsent", {{"dishes", dishes(order.frozen + order.lines)}});
    if (!order.frozen.isEmpty() || std::ranges::any_of(sent, &KitchenDisplayItem::mayBeCooking))
        message += qsTr("ordertellkitchen");

    dialogs::Question question{
        .title = qsTr("floorremovequestion"), .message = message.join(u'\n'), .suggestsCancel = true};
    if (message.size() > 1) {
        question.confirm = qsTr("floorremoveguest");
        question.confirmColor = theme->danger();
    }
    return question;
}

// Nothing takes a request back: only his money ends the bill, and a return gives it back.
static QCoro::Task<void> leadToSettling(int guestId)
{
    const QString guest = restaurantProvider->nameOf(guestId);
    if (co_await dialogs::ask({.title = qsTr("orderrequested"),
                               .message = guest + u'\n' + qsTr("floorbillunpaid"),
                               .confirm = qsTr("ordersettlebill")}))
        co_await settleTableBill(guestId);
}

QCoro::Task<void> askToRemoveGuest(int guestId)
{
    const Loading loading = dialogs::showLoading();
    const bool allCame = co_await restaurantProvider->readAll();
    loading.close();

    // Another waiter may add to the bill while the question is open.
    dialogs::Question agreed;
    while (const std::optional<TableGuest> guest = restaurantProvider->guest(guestId)) {
        if (!allCame || (guest->bill && !guest->bill->isWhole))
            co_return Util::showSnackBar(qsTr("floorguestkept"));
        if (guest->isBillRequested()) co_return co_await leadToSettling(guestId);
        const dialogs::Question question = questionAbout(*guest);
        if (question == agreed) {
            co_await RestroDeleteGuest(guestId, guest->sessionId);
            co_return;
        }
        if (!openLines(*guest).isEmpty() && !co_await isCancellingAllowed()) co_return;
        if (!co_await dialogs::ask(question)) co_return;
        agreed = question;
    }
    Util::showSnackBar(qsTr("orderguestleft"));
}

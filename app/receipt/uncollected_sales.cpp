#include "receipt/uncollected_sales.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "core/formats/money.h"
#include "core/pages/errand.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "dialogs/troubles.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static QString subjectOf(const QString &orderId)
{
    return u"payment of "_s + orderId;
}

// It asks for what is due by then. One that still lies beneath would be a second one.
static void openPage(const QString &orderId, int paymentMode, const QString &amountDue)
{
    const QString name = u"BillInvoiceScreen"_s;
    for (PanelPage *page : panelNavProvider->stack())
        if (page->name() == name && page->properties().value(u"orderId"_s) == orderId) page->close();
    Errand::begin();
    panelNavProvider->push(
        name, {{u"orderId"_s, orderId}, {u"paymentMode"_s, paymentMode}, {u"amountDue"_s, amountDue}});
}

// In the ledger, say, or on another till.
static void removeWhenPaid(const QString &orderId, int billId)
{
    auto *watch = new QObject(billList.operator->());
    QObject::connect(billList.operator->(), &ListLoader::stateChanged, watch, [=] {
        const InvoiceBill *bill = billList->find(billId);
        if (bill && (bill->isCancelled() || bill->balanceDueAmount == 0)) uncollectedSales::remove(orderId);
        if (!troubles->stands(subjectOf(orderId))) watch->deleteLater();
    });
}

void uncollectedSales::add(const AfterSave &save, const QString &orderId, const std::optional<Bill> &bill,
                           double amount)
{
    const QString text =
        qsTr("upinotcollected", {{"sale", save.nameOf(bill)}, {"amount", Money::rupees(amount)}});
    // The strip's button would open a bill of the former business.
    if (save.businessId != business->id()) return utils::showWarning(text);
    const auto showCode = [orderId, mode = save.paymentMode, due = save.amountDue] {
        openPage(orderId, mode, due);
    };
    troubles->tell({subjectOf(orderId), text, qsTr("upishowcode"), showCode});
    if (bill) removeWhenPaid(orderId, bill->id);
}

void uncollectedSales::remove(const QString &orderId)
{
    troubles->settle(subjectOf(orderId));
}

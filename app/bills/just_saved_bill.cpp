#include "bills/just_saved_bill.h"
#include "core/formats/money.h"
#include "core/pages/errand.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static const QString billPage = u"BillInvoiceScreen"_s;
static const QString fromCreate = u"fromCreate"_s;

void openJustSavedBill(const QString &billId, int paymentMode, double amountDue)
{
    Errand::begin();
    panelNavProvider->push(billPage, {{u"orderId"_s, billId},
                                      {fromCreate, true},
                                      {u"autoPrint"_s, true},
                                      {u"paymentMode"_s, paymentMode},
                                      {u"amountDue"_s, Money::text(amountDue)}});
}

static bool isJustSaved(const PanelPage *page)
{
    return page && page->name() == billPage && page->properties().value(fromCreate).toBool();
}

bool isOfJustSavedBill(const OpenPage *page)
{
    return page->errand()->page == billPage && page->errand()->properties.value(fromCreate).toBool();
}

bool isJustSavedBillOnTop()
{
    return isJustSaved(panelNavProvider->current());
}

void closeEarlierSavedBills()
{
    for (PanelPage *page : panelNavProvider->stack())
        if (isJustSaved(page)) page->close();
}

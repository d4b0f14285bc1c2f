#include "counter.h"
#include "bills/bill_list.h"
#include "bills/get_bill.h"
#include "cart/save/bill_form.h"
#include "cart/save/invoice_add.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "parties/party_list.h"
#include "payments/payments.h"
#include "restaurant/tests/evening.h"
#include "sale/sale_editor.h"
#include "stock/stock_list.h"

static SaleEditor *write(Till *till, const QString &mark)
{
    panelNavProvider->push(u"NewInvoiceTab"_s);
    auto *editor = new SaleEditor(panelNavProvider->current());
    editor->note()->setText(mark);
    while (editor->totals()->figures().finalTotal <= 0) {
        const StockListDatum &product = till->pick(stock->rows());
        if (product.trackingType == StockListDatum::Tracking::None)
            editor->draft()->setBillQty(product.stockId, till->draw(1, 5));
    }
    if (till->happens(40)) editor->draft()->setSelectedParty(till->pick(partyList->rows()));
    if (till->happens(30)) editor->payment()->choose(PaymentMethodResult::Upi);
    return editor;
}

static bool isOpen(const SaleEditor *editor)
{
    return editor && ThisPage::of(editor) && ThisPage::of(editor)->isOpen();
}

static QString contentOf(SaleEditor *editor)
{
    QStringList parts{editor->note()->text(), editor->totals()->finalTotal(),
                      editor->draft()->selectedParty().partyName};
    for (const DraftLine &line : editor->draft()->billItems())
        parts += u"%1 of %2"_s.arg(line.quantity()).arg(line.stockId);
    return parts.join(u", "_s);
}

static QCoro::Task<std::optional<Bill>> look(Till *till, int shop, QString key)
{
    co_await till->open(shop);
    co_return (co_await fetchBill(key)).bill;
}

static QCoro::Task<void> collect(Till *till, int shop, QString key)
{
    std::optional<Bill> bill;
    for (int tries = 0; tries < 10 && !bill; ++tries)
        bill = co_await look(till, shop, key);
    if (!bill || bill->balanceDueAmount.value_or(0) <= 0) co_return;

    const QString mark = till->nextMark();
    double balance = *bill->balanceDueAmount;
    const double amount = till->happens(70) ? balance : Money::rounded(balance / 2);
    const auto pay = [&]() -> QCoro::Task<Deed::Told> {
        co_await till->open(shop);
        const NewPayment payment{.partyId = bill->partyId,
                                 .paymentMode = PaymentMethodResult::Upi,
                                 .paymentDate = QDate::currentDate().toString(Qt::ISODate),
                                 .utr = mark,
                                 .shares = {{bill->id, amount, balance}}};
        if (co_await payments->paymentadd(payment)) co_return Deed::Saved;
        co_return till->hasSaid(qsTr("paymentnotconfirmed")) ? Deed::Doubtful : Deed::Refused;
    };
    const auto isBooked = [&]() -> QCoro::Task<bool> {
        const std::optional<Bill> now = co_await look(till, shop, key);
        if (!now) co_return false;
        balance = now->balanceDueAmount.value_or(balance);
        co_return std::ranges::count(now->payments, mark, &Bill::Payment::utr) > 0;
    };
    (co_await till->persist({.what = u"payment"_s, .mark = mark, .business = shop}, pay, isBooked)).write();
}

QCoro::Task<void> sellAtTheCounter(Till *till)
{
    const int shop = till->happens(70) ? kirana : bhojanalay;
    const QString mark = till->nextMark();
    co_await till->open(shop);
    QPointer<SaleEditor> editor = write(till, mark);
    bool isInDoubt = false;
    QString billId;

    const auto save = [&]() -> QCoro::Task<Deed::Told> {
        if (!isOpen(editor)) { // it went with its business
            co_await till->open(shop);
            editor = write(till, mark);
            if (isInDoubt) till->agreeToRepeat();
        }
        const QString content = contentOf(editor);
        const SaveOutcome outcome = co_await InvoiceAdd(editor->draft(), editor->terms());
        if (outcome == SaveOutcome::Saved) {
            const PanelPage *page = panelNavProvider->current();
            if (page && page->name() == u"BillInvoiceScreen")
                billId = page->properties()[u"orderId"_s].toString();
            co_return Deed::Saved;
        }
        if (isOpen(editor) && contentOf(editor) != content)
            till->complain(u"its editor had \"%1\", and then \"%2\""_s.arg(content, contentOf(editor)));
        if (outcome == SaveOutcome::Unconfirmed) isInDoubt = true;
        co_return outcome == SaveOutcome::Unconfirmed ? Deed::Doubtful : Deed::Refused;
    };
    const auto isInTheList = [&]() -> QCoro::Task<bool> {
        co_await till->open(shop);
        if (!co_await billList->load()) co_return false;
        for (const InvoiceBill &row :
             billList->rows().first(std::min<qsizetype>(20, billList->rows().size())))
            if (const auto bill = co_await look(till, shop, row.key()); bill && bill->note == mark) {
                billId = row.key();
                co_return true;
            }
        co_return false;
    };
    (co_await till->persist({.what = u"bill"_s, .mark = mark, .business = shop}, save, isInTheList)).write();
    if (isOpen(editor)) ThisPage::close(editor);
    if (!billId.isEmpty()) co_await collect(till, shop, billId);
}

QCoro::Task<void> sendTwice(Till *till)
{
    const QString mark = till->nextMark();
    co_await till->open(kirana);
    const QPointer<SaleEditor> editor = write(till, mark);
    const FormData form = billForm(*editor->draft(), editor->terms(), false, QDateTime::currentDateTime());
    for (int sent = 0; sent < 2;)
        if ((co_await Api::formdatarequest(u"sent twice"_s, HttpMethod::post, u"bills/save"_s, form))
                .succeeded())
            ++sent;
    Deed{.what = u"bill"_s, .mark = mark, .business = kirana, .told = Deed::Saved}.write();
    if (isOpen(editor)) ThisPage::close(editor);
}

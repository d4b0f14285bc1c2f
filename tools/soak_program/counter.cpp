#include "counter.h"
#include "bills/bill_list.h"
#include "cart/closed/closed_bill.h"
#include "cart/closed/closed_bills.h"
#include "cart/save/bill_form.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "parties/party_list.h"
#include "payments/payments.h"
#include "restaurant/tests/evening.h"
#include "sale/sale_editor.h"
#include "stock/stock_list.h"
#include <QCoroTimer>

using namespace std::chrono_literals;

// The same bill each time.
static SaleEditor *write(Dice dice, const QString &mark)
{
    panelNavProvider->push(u"NewInvoiceTab"_s);
    auto *editor = new SaleEditor;
    closedBills->editorOn(panelNavProvider->current(), {}, editor);
    editor->note()->setText(mark);
    while (editor->totals()->figures().finalTotal <= 0) {
        const StockListDatum &product = dice.pick(stock->rows());
        if (product.trackingType == StockListDatum::Tracking::None)
            editor->draft()->setBillQty(product.stockId, dice.draw(1, 5));
    }
    if (dice.happens(40)) editor->draft()->setSelectedParty(dice.pick(partyList->rows()));
    if (dice.happens(30)) editor->payment()->choose(PaymentMethodResult::Upi);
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

static QCoro::Task<void> collect(Till *till, int shop, QString key, bool paysHalf)
{
    const Bill bill = co_await till->look(shop, key);
    const double total = bill.totalAmount.value_or(0);
    const double amount = paysHalf ? Money::rounded(total / 2) : total;
    double balance = bill.balanceDueAmount.value_or(0);
    const Deed payment{.what = u"payment"_s, .mark = bill.note, .business = shop};
    if (balance < amount && !till->hasBegun(payment)) co_return;

    const auto pay = [&]() -> QCoro::Task<Deed::Told> {
        if (balance < amount) co_return Deed::Saved; // as he sees on the bill
        co_await till->open(shop);
        const NewPayment payment{.partyId = bill.partyId,
                                 .paymentMode = PaymentMethodResult::Upi,
                                 .paymentDate = QDate::currentDate().toString(Qt::ISODate),
                                 .utr = bill.note,
                                 .shares = {{bill.id, amount, balance}}};
        if (co_await payments->paymentadd(payment)) co_return Deed::Saved;
        co_return till->hasSaid(qsTr("paymentnotconfirmed")) ? Deed::Doubtful : Deed::Refused;
    };
    const auto isBooked = [&]() -> QCoro::Task<bool> {
        const Bill now = co_await till->look(shop, key);
        balance = now.balanceDueAmount.value_or(balance);
        co_return std::ranges::count(now.payments, bill.note, &Bill::Payment::utr) > 0;
    };
    co_await till->persist(payment, pay, isBooked, u"₹%1 for "_s.arg(Money::text(amount)));
}

static QCoro::Task<QString> findInList(Till *till, int shop, QString mark)
{
    do
        co_await till->open(shop);
    while (!co_await billList->load());
    const QList<InvoiceBill> rows = billList->rows();
    for (const InvoiceBill &row : rows.first(std::min<qsizetype>(20, rows.size())))
        if ((co_await till->look(shop, row.key())).note == mark) co_return row.key();
    co_return QString();
}

QCoro::Task<void> sellAtTheCounter(Till *till, Dice dice, QString mark)
{
    const int shop = dice.happens(70) ? kirana : bhojanalay;
    const bool paysHalf = dice.happens(50);
    co_await till->open(shop);
    QPointer<SaleEditor> editor = write(dice, mark);
    const QString name = u"₹%1 to %2,"_s.arg(Money::text(editor->terms().totalAmount),
                                             editor->draft()->selectedParty().partyName);
    QString billId;

    const auto isInTheList = [&]() -> QCoro::Task<bool> {
        billId = co_await findInList(till, shop, mark);
        co_return !billId.isEmpty();
    };
    const auto save = [&]() -> QCoro::Task<Deed::Told> {
        if (!isOpen(editor)) { // it went with its business, or for another till's bill
            co_await till->open(shop);
            editor = write(dice, mark);
        }
        const QString content = contentOf(editor);
        QPointer<ClosedBill> closed = closedBills->close(editor, editor->terms());
        while (closed) {
            if (!closed->needsUser()) {
                co_await QCoro::sleepFor(20ms);
            } else if (closed->likelyAnswer() == qsTr("yesitissaved")) {
                const bool isThere = co_await isInTheList();
                if (closed && closed->needsUser()) closed->answer(isThere);
            } else if (closed->otherAnswer().isEmpty() || dice.happens(50)) {
                closed->answer(true);
            } else {
                closed->answer(false);
                closedBills->editorOn(panelNavProvider->current(), {}, editor);
                if (contentOf(editor) != content)
                    till->complain(
                        u"its editor had \"%1\", and then \"%2\""_s.arg(content, contentOf(editor)));
                closed = closedBills->close(editor, editor->terms());
            }
        }
        const PanelPage *page = panelNavProvider->current();
        if (page && page->name() == u"BillInvoiceScreen") {
            billId = page->properties()[u"orderId"_s].toString();
            co_return Deed::Saved;
        }
        // It has gone with its business, and is told of there if it isn't saved.
        for (const QDeadlineTimer patience(20s); till->wasSilent() && !patience.hasExpired();) {
            if (co_await isInTheList()) co_return Deed::Saved;
            co_await QCoro::sleepFor(100ms);
        }
        co_return Deed::Doubtful;
    };
    const Deed bill{.what = u"bill"_s, .mark = mark, .business = shop};
    const Deed::Told told = (co_await till->persist(bill, save, isInTheList, name)).told;
    if (isOpen(editor)) ThisPage::close(editor);
    if (billId.isEmpty() && told == Deed::Saved) billId = co_await findInList(till, shop, mark);
    if (!billId.isEmpty()) co_await collect(till, shop, billId, paysHalf);
}

QCoro::Task<void> sendTwice(Till *till, Dice dice, QString mark)
{
    co_await till->open(kirana);
    const QPointer<SaleEditor> editor = write(dice, mark);
    const FormData form = billForm(*editor->draft(), editor->terms(), false, QDateTime::currentDateTime());
    for (int sent = 0; sent < 2;)
        if ((co_await Api::formdatarequest(u"sent twice"_s, HttpMethod::post, u"bills/save"_s, form))
                .succeeded())
            ++sent;
    till->conclude({.what = u"bill"_s, .mark = mark, .business = kirana});
    if (isOpen(editor)) ThisPage::close(editor);
}

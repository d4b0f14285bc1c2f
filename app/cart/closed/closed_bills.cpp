#include "cart/closed/closed_bills.h"
#include "cart/closed/closed_bill.h"
#include "core/clock.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/troubles.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static constexpr int timeBetweenTries = 5'000; // ms
static constexpr int usualTime = 10'000;
static const QString inStrip = u"closed bills"_s;

static QHash<QString, std::function<BillEditor *()>> &editors()
{
    static QHash<QString, std::function<BillEditor *()>> editors;
    return editors;
}

// What a bill lacks stands on its page or in the strip.
ClosedBills::ClosedBills()
{
    connect(panelNavProvider.operator->(), &PageStack::changed, this, &ClosedBills::follow,
            Qt::QueuedConnection);
}

void ClosedBills::setEditor(const QString &page, std::function<BillEditor *()> make)
{
    editors().insert(page, std::move(make));
}

BillEditor *ClosedBills::editorOn(OpenPage *page, const QString &name, BillEditor *changed)
{
    BillEditor *editor = changed ? changed : editors().value(name)();
    editor->setParent(page ? static_cast<QObject *>(page) : this);
    m_editors.removeIf(std::mem_fn(&QPointer<BillEditor>::isNull));
    if (!m_editors.contains(editor)) m_editors += editor;
    return editor;
}

// Not in a tab, where one always stands ready.
static bool isOpened(const BillEditor *editor, const OpenPage *page)
{
    const auto *inPanel = qobject_cast<const PanelPage *>(page);
    return inPanel && inPanel->pushed() && page->name() == editor->page();
}

// One whose first goods are still looked up counts, too, and an empty one that was opened for the next
// customer: beneath the closed bill's page he would get his goods unseen.
QList<BillEditor *> ClosedBills::begunBehind(BillEditor *closed) const
{
    QList<BillEditor *> begun;
    for (const QPointer<BillEditor> &editor : m_editors.sliced(m_editors.indexOf(closed) + 1)) {
        const OpenPage *page = ThisPage::of(editor);
        if (page && page->isOpen() && (page->holdsUnsavedInput() || isOpened(editor, page))) begun += editor;
    }
    return begun;
}

bool ClosedBills::isNextBegun(BillEditor *closed) const
{
    return !begunBehind(closed).isEmpty();
}

QString ClosedBills::nextAmounts(BillEditor *closed) const
{
    QStringList amounts;
    for (BillEditor *editor : begunBehind(closed))
        if (!editor->draft()->billItems().isEmpty()) amounts += Money::rupees(editor->terms().totalAmount);
    return amounts.join(u", "_s);
}

ClosedBill *ClosedBills::close(BillEditor *editor, const BillTerms &terms)
{
    m_bills += new ClosedBill(editor, terms, this);
    ClosedBill *closed = m_bills.last();
    closed->begin();
    goOn();
    return closed;
}

void ClosedBills::leave(ClosedBill *bill)
{
    m_bills.removeOne(bill);
    bill->deleteLater();
    follow();
}

void ClosedBills::tryNow()
{
    setAway(false);
    m_pause.give();
    goOn();
}

QCoro::Task<void> ClosedBills::goOn()
{
    if (std::exchange(m_isSending, true)) co_return;
    const int run = m_run;
    for (;;) {
        const auto next = std::ranges::find_if(m_bills, &ClosedBill::isDue);
        if (next == m_bills.end()) break;
        const auto isAnswered = std::make_shared<bool>(false);
        Clock::after(usualTime, [this, run, isAnswered] {
            if (run == m_run && !*isAnswered) setAway(true);
        });
        const bool isReached = co_await (*next)->goOn();
        *isAnswered = true;
        if (run != m_run) co_return;
        setAway(!isReached);
        if (isReached) continue;
        m_pause = {};
        Clock::after(timeBetweenTries, [pause = m_pause] { pause.give(); });
        co_await m_pause;
        if (run != m_run) co_return;
    }
    m_isSending = false;
}

void ClosedBills::setAway(bool isAway)
{
    if (std::exchange(m_isAway, isAway) != isAway) Q_EMIT changed();
    follow();
}

// One that only its user can settle comes before those that wait for the server, and what he puts off behind
// all.
void ClosedBills::follow()
{
    QList<ClosedBill *> open;
    std::ranges::copy_if(m_bills, std::back_inserter(open),
                         [](const ClosedBill *bill) { return bill->isStuck() && !bill->isInFront(); });
    if (open.isEmpty()) return troubles->settle(inStrip);
    const QPointer first = *std::ranges::min_element(
        open, {}, [](const ClosedBill *bill) { return std::pair(bill->timesPutOff(), !bill->needsUser()); });
    double sum = 0;
    for (const ClosedBill *bill : std::as_const(open))
        sum += bill->amount();
    const QString text =
        open.size() == 1
            ? u"%1: %2"_s.arg(first->name(), first->why())
            : qsTr("billsnotsaved", {{u"count"_s, int(open.size())}, {u"sum"_s, Money::text(sum)}});
    troubles->tell({.about = inStrip,
                    .text = text,
                    .button = qsTr("showbill"),
                    .action = [first]() -> QCoro::Task<void> {
                        if (first) co_await first->askOverPage();
                    },
                    .hasCross = false});
}

QString ClosedBills::names() const
{
    QStringList names;
    for (const ClosedBill *bill : m_bills)
        names += u"%1: %2"_s.arg(bill->name(), bill->goods());
    return names.isEmpty() ? QString() : qsTr("notsavedyet") + u'\n' + names.join(u'\n');
}

void ClosedBills::clear()
{
    ++m_run;
    m_isSending = m_isAway = false;
    qDeleteAll(std::exchange(m_bills, {}));
}

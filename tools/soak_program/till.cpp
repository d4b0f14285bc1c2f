#include "till.h"
#include "bills/bill_list.h"
#include "bills/get_bill.h"
#include "core/clock.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/troubles.h"
#include "parties/party_list.h"
#include "restaurant/tests/evening.h"
#include "stock/stock_list.h"
#include <QCoroTimer>
#include <csignal>
#include <thread>

using namespace std::chrono_literals;

static constexpr int mostTries = 20;

Till::Till(Book *book, Dice dice) : m_book(book), m_dice(dice)
{
    const Messages *said = &appContainer.read(messages);
    connect(said, &Messages::toast, this, [this](const QString &text) { m_said += text; });
    connect(said, &Messages::snackBarChanged, this, [this] {
        if (messages->snackBar().text.isEmpty()) return;
        m_said += messages->snackBar().text;
        messages->nextSnackBar();
    });
    connect(openDialogs->sheets(), &QAbstractItemModel::rowsInserted, this,
            [this](const QModelIndex &, int row) { answerSheet(row); });
    connect(
        troubles.operator->(), &Troubles::changed, this,
        [] {
            if (troubles->button() == qsTr("showleft")) troubles->act();
        },
        Qt::QueuedConnection);
}

// Whoever is asked whether to save again has looked before, or is in a hurry. Other sheets only tell.
void Till::answerSheet(int row)
{
    auto *sheet = openDialogs->sheets()->index(row, 0).data(Qt::UserRole).value<Sheet *>();
    const QVariantMap shown = sheet->properties();
    m_said += sheet->name();
    QVariant answer;
    if (shown[u"suggestsCancel"_s].toBool()) {
        agreeToRepeat();
        answer = true;
    } else if (shown[u"confirm"_s] == qsTr("done")) { // what has become of an earlier bill or payment
        m_book->writeNews(shown[u"title"_s].toString() + u' ' + shown[u"message"_s].toString());
        answer = true;
    }
    QMetaObject::invokeMethod(sheet, [=] { sheet->close(answer); }, Qt::QueuedConnection);
}

void Till::agreeToRepeat()
{
    ++m_deed.repeats;
    m_book->write(m_deed);
}

static void select(int wanted)
{
    business->setSelectedBusiness(wanted);
    business->refresh();
}

QCoro::Task<void> Till::open(int wanted)
{
    const std::initializer_list<ListLoader *> lists{stock.operator->(), partyList.operator->(),
                                                    billList.operator->(), tables(), kitchen()};
    for (bool isThere = false; !isThere || business->id() != wanted;) {
        if (business->id() != wanted) select(wanted);
        isThere = true;
        for (ListLoader *list : lists)
            if (!list->wasLoaded() && !co_await list->load()) isThere = false;
        if (!stock->complete()) { // a bill that is written again has to find the same goods
            stock->loadOnce();
            isThere = false;
        }
        if (!isThere) co_await QCoro::sleepFor(100ms);
    }
}

QCoro::Task<Bill> Till::look(int business, QString bill)
{
    while (true) {
        co_await open(business);
        if (const auto found = (co_await fetchBill(bill)).bill) co_return *found;
        co_await QCoro::sleepFor(100ms);
    }
}

void Till::callAwaySoon()
{
    Clock::after(m_dice.draw(0, 50), [] { select(business->id() == kirana ? bhojanalay : kirana); });
}

// Not by a timer of the program: the power doesn't wait for its turn.
static void cutPower(std::chrono::milliseconds after)
{
    std::thread([after] {
        std::this_thread::sleep_for(after);
        raise(SIGKILL);
    }).detach();
}

void Till::losePowerSoon()
{
    if (m_dice.happens(60))
        m_savesLeft = m_dice.draw(1, 3);
    else
        cutPower(std::chrono::milliseconds(m_dice.draw(0, 4000)));
}

QCoro::Task<bool> Till::comeBackTo(QString name, Look isThere)
{
    co_await open(m_deed.business);
    if (!name.isEmpty()) {
        if (m_dice.happens(70)) co_await QCoro::sleepFor(std::chrono::milliseconds(m_dice.draw(0, 6000)));
        const auto mayBeStored = [&](const QString &news) {
            return news.contains(name) && !news.contains(u"It is not"_s);
        };
        if (std::ranges::none_of(m_book->news(), mayBeStored)) co_return false;
    }
    co_return co_await isThere();
}

QCoro::Task<Deed> Till::persist(Deed deed, Attempt attempt, Look isThere, QString name)
{
    const std::optional<Deed> begun = m_book->find(deed);
    m_deed = begun.value_or(deed);
    if (m_deed.isOver) co_return m_deed;
    if (begun && co_await comeBackTo(name, isThere)) m_deed.told = Deed::Saved;

    for (int tries = 0; tries < mostTries && m_deed.told != Deed::Saved; ++tries) {
        m_said.clear();
        const bool isInHurry = m_dice.happens(20);
        if (m_dice.happens(5)) callAwaySoon();
        if (m_savesLeft && --m_savesLeft == 0) cutPower(std::chrono::milliseconds(m_dice.draw(0, 150)));

        const Deed::Told before = std::exchange(m_deed.told, Deed::Doubtful);
        m_book->write(m_deed);
        const Deed::Told told = co_await attempt();
        if (told != Deed::Saved && m_said.isEmpty()) complain(u"it failed without a word"_s);
        m_deed.told = std::max(before, told); // a refusal says nothing of an earlier try
        if (told == Deed::Doubtful && !isInHurry && co_await isThere()) m_deed.told = Deed::Saved;
        if (m_deed.told != Deed::Saved) co_await QCoro::sleepFor(50ms * tries);
    }
    m_deed.isOver = true;
    m_book->write(m_deed);
    co_return m_deed;
}

void Till::conclude(const Deed &deed, Deed::Told told)
{
    Deed known = m_book->find(deed).value_or(deed);
    known.told = told;
    known.isOver = true;
    m_book->write(known);
}

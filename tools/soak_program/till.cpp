#include "till.h"
#include "bills/bill_list.h"
#include "core/clock.h"
#include "dialogs/dialogs.h"
#include "parties/party_list.h"
#include "restaurant/tests/evening.h"
#include "stock/stock_list.h"
#include <QCoroTimer>
#include <QJsonDocument>

using namespace std::chrono_literals;

static constexpr int mostTries = 20;

void Deed::write() const
{
    static constexpr const char *words[] = {"refused", "doubtful", "saved"};
    const QJsonObject line{{"what", what},         {"mark", mark},
                           {"business", business}, {"told", words[told]},
                           {"repeats", repeats},   {"complaints", QJsonArray::fromStringList(complaints)}};
    puts(QJsonDocument(line).toJson(QJsonDocument::Compact).constData());
    fflush(stdout);
}

Till::Till(int number, int seed) : m_number(number), m_dice(quint32(10 * seed + number))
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
}

// Whoever is asked whether to save again has looked before, or is in a hurry. Other sheets only tell.
void Till::answerSheet(int row)
{
    auto *sheet = openDialogs->sheets()->index(row, 0).data(Qt::UserRole).value<Sheet *>();
    const bool isQuestion = sheet->name() == u"ConfirmSheet";
    m_said += sheet->name();
    if (isQuestion) agreeToRepeat();
    const auto answer = [=] { sheet->close(isQuestion ? QVariant(true) : QVariant()); };
    QMetaObject::invokeMethod(sheet, answer, Qt::QueuedConnection);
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
        if (!isThere) co_await QCoro::sleepFor(100ms);
    }
}

void Till::callAwaySoon()
{
    Clock::after(draw(0, 50), [] { select(business->id() == kirana ? bhojanalay : kirana); });
}

QCoro::Task<Deed> Till::persist(Deed deed, Attempt attempt, Look isThere)
{
    for (int tries = 0; tries < mostTries && deed.told != Deed::Saved; ++tries) {
        m_said.clear();
        m_complaints.clear();
        m_agreed = 0;
        const bool isInHurry = happens(20);
        if (happens(5)) callAwaySoon();

        const Deed::Told told = co_await attempt();
        if (told != Deed::Saved && m_said.isEmpty()) complain(u"it failed without a word"_s);
        deed.told = std::max(deed.told, told); // a refusal says nothing of an earlier try
        deed.repeats += m_agreed;
        deed.complaints += m_complaints;
        if (told == Deed::Doubtful && !isInHurry && co_await isThere()) deed.told = Deed::Saved;
        if (deed.told != Deed::Saved) co_await QCoro::sleepFor(50ms * tries);
    }
    co_return deed;
}

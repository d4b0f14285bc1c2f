#include "cart/picker/code_count.h"
#include "core/formats/plain_digits.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/finding/piece_count.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static constexpr int mostDigitsOfGrams = 5;

// Of other goods, four digits are rather a part of some code.
static bool isByTheGram(const DraftLine &line)
{
    const bool isGram = line.unit() && line.unit()->name().startsWith(u"gram"_s, Qt::CaseInsensitive);
    return isGram || (line.price() > 0 && line.price() < 1);
}

static bool isFraction(const QString &typed)
{
    static const QRegularExpression fraction(u"^[0-9]*[.][0-9]+$"_s);
    return fraction.match(withPlainDigits(typed)).hasMatch();
}

void CodeCount::follow(BillDraft *draft)
{
    if (m_draft) m_draft->disconnect(this);
    m_draft = draft;
    take({});
    if (!draft) return;
    connect(draft, &BillDraft::codeAdded, this,
            [this](const QuantityPlace &place) { take(Code{place, m_draft->quantityAt(place), {}}); });
    connect(draft, &BillDraft::codeAwaited, this, [this](const std::shared_ptr<int> &count) {
        if (!count) enter(); // so that its number is no search now
        take(count ? std::optional(Code{{}, 0, count}) : std::nullopt);
    });
    connect(draft, &BillDraft::amountClosed, this, [this] {
        if (m_code) m_code->isOver = true;
    });
}

void CodeCount::followName(const QuantityPlace &place)
{
    if (m_draft) take(Code{place, m_draft->quantityAt(place), {}, true});
}

void CodeCount::hear(const QString &typed)
{
    m_typed = typed;
    if (typed != m_search) m_search.clear();
    const bool isCounted = m_search.isEmpty() && isLatest() && !m_code->isOver;
    const int count = isCounted ? pieceCount(typed, mostDigits()) : 0;
    if (std::exchange(m_count, count) == m_count) return;
    if (m_draft) m_draft->setTypedCount(count ? m_code->place : QuantityPlace(), count);
    Q_EMIT changed();
}

void CodeCount::take(const std::optional<Code> &code)
{
    m_code = code;
    hear(m_typed);
    Q_EMIT changed(); // the product, too
}

bool CodeCount::isLatest() const
{
    if (!m_code || !m_draft) return false;
    const QuantityPlace &place = m_code->place;
    return m_code->comingCount ||
           (m_draft->latest() == place && m_draft->quantityAt(place) == m_code->quantity);
}

std::optional<DraftLine> CodeCount::line() const
{
    return m_code && m_draft ? m_draft->line(m_code->place.stockId) : std::nullopt;
}

int CodeCount::mostDigits() const
{
    return isByTheGram(line().value_or(DraftLine())) ? mostDigitsOfGrams : 3;
}

QString CodeCount::product() const
{
    return line().value_or(DraftLine()).record().fullName();
}

bool CodeCount::isNumber() const
{
    return isFraction(m_typed) || mayBePieces(m_typed);
}

bool CodeCount::enter()
{
    if (m_count == 0) return false;
    const std::optional<Code> code = std::exchange(m_code, {});
    const int count = std::exchange(m_count, 0);
    if (m_draft) m_draft->setTypedCount({}, 0);
    Q_EMIT entered();
    Q_EMIT changed();
    if (code->comingCount)
        *code->comingCount = count;
    else if (m_draft)
        m_draft->countScanned(code->place, count);
    return true;
}

bool CodeCount::refuseFraction()
{
    return isFraction(m_typed) && refuse(qsTr("wholequantitiesonly"));
}

bool CodeCount::refuseRest()
{
    if (m_count > 0 || !mayBePieces(m_typed)) return refuseFraction();
    return refuse(qsTr("quantitynottaken", {{"number", m_typed}, {"product", product()}}));
}

bool CodeCount::refuse(const QString &why)
{
    if (!m_search.isEmpty() || !isLatest() || m_code->comingCount) return false;
    const QuantityPlace place = std::exchange(m_code, {})->place;
    if (m_draft->refuseQuantity(place.stockId, place.batchId)) utils::showWarning(why);
    return true;
}

void CodeCount::end()
{
    m_search = m_typed;
    take({});
}

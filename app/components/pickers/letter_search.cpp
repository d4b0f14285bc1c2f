#include "components/pickers/letter_search.h"
#include "core/clock.h"

constexpr int longestPause = 1000; // ms

// Some keyboards type a Hindi letter and its dot as one character, others as two.
static QString folded(const QString &text)
{
    return text.normalized(QString::NormalizationForm_D).toCaseFolded();
}

int LetterSearch::rowFor(const QString &letter, int current)
{
    if (letter.isEmpty() || !letter.front().isPrint() || m_choices->count() == 0) return -1;
    if (Clock::now() - std::exchange(m_typedAt, Clock::now()) > longestPause) m_typed.clear();

    const bool isAgain = m_typed == folded(letter);
    const QString beginning = isAgain ? m_typed : m_typed + folded(letter);
    const int row = next(isAgain || m_typed.isEmpty() ? current + 1 : current, beginning);
    if (row >= 0) m_typed = beginning;
    return row;
}

int LetterSearch::next(int row, const QString &beginning) const
{
    for (int passed = 0; passed < m_choices->count(); ++passed) {
        const int here = (std::max(row, 0) + passed) % m_choices->count();
        if (folded(m_choices->label(here)).startsWith(beginning)) return here;
    }
    return -1;
}

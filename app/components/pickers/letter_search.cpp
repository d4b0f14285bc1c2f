#include "components/pickers/letter_search.h"
#include "core/clock.h"

constexpr int longestPause = 1000; // ms

int LetterSearch::rowFor(const QString &letter, int current)
{
    if (letter.isEmpty() || !letter.front().isPrint() || m_choices->count() == 0) return -1;
    if (Clock::now() - std::exchange(m_typedAt, Clock::now()) > longestPause) m_typed.clear();

    const QByteArray folded = SearchTexts::folded(letter);
    const bool isAgain = m_typed == folded;
    const QByteArray beginning = isAgain ? m_typed : m_typed + folded;
    const int row = next(isAgain || m_typed.isEmpty() ? current + 1 : current, beginning);
    if (row >= 0) m_typed = beginning;
    return row;
}

int LetterSearch::next(int row, const QByteArray &beginning) const
{
    for (int passed = 0; passed < m_choices->count(); ++passed) {
        const int here = (std::max(row, 0) + passed) % m_choices->count();
        if (SearchTexts::folded(m_choices->label(here)).startsWith(beginning)) return here;
    }
    return -1;
}

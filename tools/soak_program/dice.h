#pragma once
#include <QList>
#include <QRandomGenerator>

// Draws the same again from the same seed. A copy goes on from where the other one is.
class Dice {
public:
    Dice(std::initializer_list<quint32> seed) : m_dice(seed.begin(), seed.end()) {}

    int draw(int from, int to) { return m_dice.bounded(from, to + 1); }
    bool happens(int percent) { return draw(1, 100) <= percent; }
    template <typename Row>
    const Row &pick(const QList<Row> &rows)
    {
        return rows.at(draw(0, int(rows.size()) - 1));
    }

private:
    QRandomGenerator m_dice;
};

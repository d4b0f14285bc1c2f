#pragma once
#include <QCoroTask>
#include <QRandomGenerator>
#include <functional>

// One thing that is to be saved, and what the user was told of it: a line of the till's book.
struct Deed {
    enum Told { Refused, Doubtful, Saved };

    QString what; // "bill", "payment" or "ticket"
    QString mark; // by which it is found on the server
    int business = 0;
    Told told = Refused;
    int repeats = 0;             // that he was warned of, and wanted
    QStringList complaints = {}; // about the program

    void write() const;
};

// What all users of a till have in common: they go by what it says, and may be called away at any moment.
class Till : public QObject {
public:
    Till(int number, int seed);

    int draw(int from, int to) { return m_dice.bounded(from, to + 1); }
    template <typename Row>
    const Row &pick(const QList<Row> &rows)
    {
        return rows.at(draw(0, int(rows.size()) - 1));
    }
    bool happens(int percent) { return draw(1, 100) <= percent; }
    QString nextMark() { return QStringLiteral("till %1, %2").arg(m_number).arg(++m_marks); }

    QCoro::Task<void> open(int business); // with its lists

    // Tries until it is saved, or the user has had enough. After a doubtful answer he looks for it, unless he
    // is in a hurry.
    using Attempt = std::function<QCoro::Task<Deed::Told>()>;
    using Look = std::function<QCoro::Task<bool>()>;
    QCoro::Task<Deed> persist(Deed deed, Attempt attempt, Look isThere);

    // For an attempt.
    bool hasSaid(const QString &words) const { return m_said.contains(words); }
    void agreeToRepeat() { ++m_agreed; }
    void complain(const QString &about) { m_complaints += about; }

private:
    void answerSheet(int row);
    void callAwaySoon();

    const int m_number;
    QRandomGenerator m_dice;
    int m_marks = 0;

    // Since the attempt began.
    QStringList m_said; // also the names of sheets
    QStringList m_complaints;
    int m_agreed = 0;
};

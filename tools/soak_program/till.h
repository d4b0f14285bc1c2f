#pragma once
#include "bills/bill.h"
#include "book.h"
#include "dice.h"
#include <QCoroTask>
#include <functional>

// What all users of a till have in common: they go by what it says, may be called away at any moment, and
// come back to what they were at when the power went.
class Till : public QObject {
public:
    Till(Book *book, Dice dice);

    QCoro::Task<void> open(int business); // with its lists
    QCoro::Task<Bill> look(int business, QString bill);
    void losePowerSoon();

    // Tries until it is saved, or the user has had enough. After a doubtful answer he looks for it, unless he
    // is in a hurry. After a power cut he looks too; if the program has a name for it, only where that says
    // so.
    using Attempt = std::function<QCoro::Task<Deed::Told>()>;
    using Look = std::function<QCoro::Task<bool>()>;
    QCoro::Task<Deed> persist(Deed deed, Attempt attempt, Look isThere, QString name = {});
    bool hasBegun(const Deed &deed) const { return m_book->find(deed).has_value(); }
    void conclude(const Deed &deed, Deed::Told told = Deed::Saved); // he has learnt it otherwise

    // For an attempt.
    bool hasSaid(const QString &words) const { return m_said.contains(words); }
    bool wasSilent() const { return m_said.isEmpty(); }
    void agreeToRepeat();
    void complain(const QString &about) { m_deed.complaints += about; }

private:
    void answerSheet(int row);
    void callAwaySoon();
    QCoro::Task<bool> comeBackTo(QString name, Look isThere);

    Book *const m_book;
    Dice m_dice;
    int m_savesLeft = 0; // until the power goes in one; 0: it stays

    Deed m_deed;        // under way
    QStringList m_said; // since the attempt began; also the names of sheets
};

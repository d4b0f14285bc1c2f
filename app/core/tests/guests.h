/*
 * Drives a RowList and a plain QList through the same random edits, so that a test can compare the
 * two afterwards. change() picks one edit, applies it to the plain list with simple code and to
 * the model through its own method. The randomness comes from one seeded generator, so a seed
 * repeats its run as long as the order of draws stays the same; an added or removed draw changes
 * what follows.
 */
#pragma once
#include "core/lists/row_list.h"
#include <QRandomGenerator>

// The id is the key and no property, so a delegate sees the name alone. Comparison covers both.
struct Guest {
    Q_GADGET
    Q_PROPERTY(QString name MEMBER name)
public:
    int id = 0;
    QString name;

    bool operator==(const Guest &) const = default;
};

using Guests = RowList<Guest, &Guest::id>;

// Makes the same random changes to a list of guests and to a plain list. Ids are few, so some come twice.
class RandomChanges {
public:
    static constexpr int Ids = 40;

    explicit RandomChanges(quint32 seed) : m_random(seed) {}

    // From 0 to limit - 1, which is why callers add 1 where the limit itself may come up.
    int below(qsizetype limit) { return m_random.bounded(int(limit)); }

    QString letters(int count)
    {
        static const QString alphabet = QStringLiteral("aAbBÄäकिँं");
        QString letters;
        while (letters.size() < count)
            letters += alphabet[below(alphabet.size())];
        return letters;
    }

    // The first match, which matters because an id can occur twice.
    static int indexOf(const QList<Guest> &plain, int id)
    {
        const auto found =
            std::find_if(plain.begin(), plain.end(), [id](auto &guest) { return guest.id == id; });
        return found == plain.end() ? -1 : int(found - plain.begin());
    }

    void change(Guests &list, QList<Guest> &plain)
    {
        const Guest guest = anyone();
        const int known = indexOf(plain, guest.id);
        const int row = below(plain.size() + 1);
        // The row may lie one past the end, which suits insert() but not the cases from 8 on. With
        // 5 rows, row 5 draws from 0 to 7 and rows 0 to 4 draw from 0 to 10. An empty list always
        // gets the smaller range.
        switch (below(row < plain.size() ? 11 : 8)) {
        case 0:
        case 1:
        case 2:
            stir(plain);
            return list.replaceRows(plain);
        case 3:
            return merge(list, plain);
        case 4:
            plain.insert(row, guest);
            return list.insert(row, guest);
        case 5:
            if (known >= 0) plain[known] = guest;
            list.update(guest.id, [&](Guest &old) { old.name = guest.name; });
            return;
        case 6:
            if (known >= 0) plain.removeAt(known);
            list.remove(guest.id);
            return;
        case 7: {
            // Takes out a whole class of ids: for 13 these are 3, 8, 13 and so on up to 38.
            const auto isGone = [&](const Guest &other) { return other.id % 5 == guest.id % 5; };
            plain.removeIf(isGone);
            return list.removeIf(isGone);
        }
        case 8:
            plain[row] = guest;
            return list.replace(row, guest);
        case 9:
            return keepSome(list, plain);
        default:
            plain.removeAt(row);
            return list.removeAt(row);
        }
    }

private:
    Guest anyone() { return {below(Ids), letters(4)}; }

    // Up to four times, cuts out a run of at most four rows, perhaps swaps it for two new guests
    // or renames its first, and puts it back anywhere. No round at all leaves the list as it was,
    // which tests an unchanged replacement.
    void stir(QList<Guest> &plain)
    {
        for (int times = below(5); times > 0; --times) {
            const int row = below(plain.size() + 1);
            const int count = below(qMin(plain.size() - row, 4) + 1);
            QList<Guest> run = plain.sliced(row, count);
            plain.remove(row, count);
            if (below(4) == 0) run = {anyone(), anyone()};
            if (below(4) == 0 && !run.isEmpty()) run[0].name = letters(4);
            const int place = below(plain.size() + 1);
            plain = plain.first(place) + run + plain.sliced(place);
        }
        if (below(10) == 0) std::shuffle(plain.begin(), plain.end(), m_random);
    }

    void keepSome(Guests &list, QList<Guest> &plain)
    {
        // Old row numbers in their new order: 2, 0 turns A B C into C A. A row stays in seven
        // cases of eight, and one kept row in three goes to a random place.
        QList<int> kept;
        for (int row = 0; row < plain.size(); ++row)
            if (below(8) > 0) kept.insert(below(3) > 0 ? kept.size() : below(kept.size() + 1), row);
        const QList<Guest> before = std::exchange(plain, {});
        for (const int row : kept)
            plain.append(before[row]);
        list.keepRows(kept);
    }

    void merge(Guests &list, QList<Guest> &plain)
    {
        QList<Guest> page = plain.mid(below(plain.size() + 1), 6);
        for (Guest &guest : page)
            guest.name = letters(4);
        for (int more = below(8); more > 0; --more)
            page.append(anyone());
        // One after the other, so when an id comes twice in the page, the later guest overwrites
        // the earlier one.
        for (const Guest &guest : std::as_const(page)) {
            if (const int row = indexOf(plain, guest.id); row >= 0)
                plain[row] = guest;
            else
                plain.append(guest);
        }
        list.mergeRows(page);
    }

    QRandomGenerator m_random;
};

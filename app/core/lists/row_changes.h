#pragma once
#include <QList>

// How one list of rows became another, with as few moved rows as possible.
class RowChanges {
public:
    // origins: for each new row the old one with its key, or -1. A key that comes again counts as new.
    RowChanges(int oldCount, QList<int> origins);

    int oldCount() const { return m_oldCount; }
    int newCount() const { return int(m_origins.size()); }
    const QList<int> &gone() const { return m_gone; } // old rows, ascending

    int origin(int newRow) const { return m_origins[newRow]; }
    bool came(int newRow) const { return origin(newRow) < 0; }
    bool moved(int newRow) const { return !came(newRow) && !m_stayed[newRow]; }

    // In a long list in which most rows came, went or moved there is no place to keep, and the steps are
    // many.
    bool callForReset() const;

private:
    void findStayed();

    int m_oldCount;
    QList<int> m_origins;
    QList<int> m_gone;
    QList<bool> m_stayed;
};

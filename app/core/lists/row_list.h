#pragma once
#include "core/lists/key_index.h"
#include "core/lists/row_changes.h"
#include "core/lists/row_list_model.h"

// A list that tells its screen precisely which rows came, went, moved or changed, so that the screen keeps
// its place. A row is a struct with Q_GADGET and a key; a delegate asks for its properties by their names.
//
//     RowList<UpiListDatum, &UpiListDatum::id> m_upiIds;
//     m_upiIds.replaceRows(reply.list<UpiListDatum>("data"));
template <typename Row, auto Key>
class RowList : public RowListModel {
public:
    using KeyType = typename KeyIndex<Row, Key>::KeyType;

    explicit RowList(QObject *parent = nullptr) : RowListModel(Row::staticMetaObject, parent) {}

    int rowCount(const QModelIndex &parent = {}) const override
    {
        return parent.isValid() ? 0 : int(interim() ? interim()->size() : m_rows.size());
    }

    const Row &at(int row) const
    {
        const int number = interim() ? interim()->at(row) : row;
        return number < 0 ? m_coming[~number] : m_rows[number];
    }

    const QList<Row> &rows() const
    {
        if (!interim()) return m_rows;
        while (m_interimRows.size() < rowCount())
            m_interimRows.append(at(int(m_interimRows.size())));
        return m_interimRows;
    }

    int indexOf(const KeyType &key) const // -1: no such row
    {
        if (!interim()) return m_index.find(m_rows, key);
        for (int row = 0; row < rowCount(); ++row)
            if (at(row).*Key == key) return row;
        return -1;
    }

    const Row *find(const KeyType &key) const
    {
        const int row = indexOf(key);
        return row < 0 ? nullptr : &at(row);
    }

    // Who changes the list on hearing of one of its steps, such as a field that goes with its row, does so
    // after the last step.
    void replaceRows(const QList<Row> &rows)
    {
        if (interim()) return afterSteps([=, this] { replaceRows(rows); });
        QList<int> origins;
        origins.reserve(rows.size());
        for (const Row &row : rows)
            origins.append(indexOf(row.*Key));
        const RowChanges changes(rowCount(), std::move(origins));
        if (changes.callForReset()) return resetTo(rows);

        QList<int> changed;
        for (int row = 0; row < rows.size(); ++row)
            if (!changes.came(row) && at(changes.origin(row)) != rows[row]) changed.append(row);
        m_coming = rows;
        tellSteps(changes);
        m_rows = std::exchange(m_coming, {});
        m_index = {};
        tellChanged(changed);
        if (changes.oldCount() != changes.newCount()) Q_EMIT countChanged();
        makeChangesPutOff();
    }

    // Rows with known keys are updated where they are, the others appended: it costs what a page costs,
    // however long the list is.
    void mergeRows(QList<Row> rows)
    {
        if (interim()) return afterSteps([=, this] { mergeRows(rows); });
        QList<int> changed;
        QList<Row> added;
        KeyIndex<Row, Key> addedIndex;
        for (Row &value : rows) {
            if (const int row = indexOf(value.*Key); row >= 0) {
                if (at(row) == value) continue;
                m_rows[row] = std::move(value);
                changed.append(row);
            } else if (const int again = addedIndex.find(added, value.*Key); again >= 0) {
                added[again] = std::move(value);
            } else {
                added.append(std::move(value));
            }
        }
        tellChanged(changed);
        append(std::move(added));
    }

    // A long list that comes bit by bit would otherwise be copied whenever it has outgrown its place.
    void reserve(int count) { m_rows.reserve(count); }

    void append(QList<Row> rows)
    {
        if (rows.isEmpty()) return;
        if (interim()) return afterSteps([=, this] { append(rows); });
        beginInsertRows({}, rowCount(), rowCount() + int(rows.size()) - 1);
        m_rows.append(std::move(rows));
        endInsertRows();
        Q_EMIT countChanged();
    }

    void insert(int row, const Row &value)
    {
        if (interim()) return afterSteps([=, this] { insert(std::min(row, count()), value); });
        beginInsertRows({}, row, row);
        m_rows.insert(row, value);
        m_index.shiftedFrom(row);
        endInsertRows();
        Q_EMIT countChanged();
    }

    void replace(int row, const Row &value)
    {
        if (at(row) == value) return;
        if (interim())
            return afterSteps(
                [this, value, key = at(row).*Key] { update(key, [&](Row &old) { old = value; }); });
        if (at(row).*Key != value.*Key) m_index.leaves(row, at(row).*Key);
        m_rows[row] = value;
        Q_EMIT dataChanged(index(row), index(row));
    }

    // update(id, [](Product &product) { product.price = 20; }). False: no such row.
    bool update(const KeyType &key, const auto &change)
    {
        const int row = indexOf(key);
        if (row < 0) return false;
        Row value = at(row);
        change(value);
        replace(row, value);
        return true;
    }

    void removeAt(int row)
    {
        if (interim()) return afterSteps([this, key = at(row).*Key] { remove(key); });
        beginRemoveRows({}, row, row);
        m_index.leaves(row, at(row).*Key);
        m_rows.removeAt(row);
        endRemoveRows();
        Q_EMIT countChanged();
    }

    bool remove(const KeyType &key) // false: no such row
    {
        const int row = indexOf(key);
        if (row >= 0) removeAt(row);
        return row >= 0;
    }

    // For many rows: each remove() shifts all that lie behind.
    void removeIf(const auto &isGone)
    {
        if (interim()) {
            for (const Row &row : std::as_const(m_coming.isEmpty() ? m_rows : m_coming))
                if (isGone(row)) afterSteps([this, key = row.*Key] { remove(key); });
            return;
        }
        QList<int> kept;
        for (int row = 0; row < rowCount(); ++row)
            if (!isGone(at(row))) kept.append(row);
        if (kept.size() < rowCount()) keepRows(std::move(kept));
    }

    // The rows with these numbers stay, in this order; no number is there twice. No row is copied for that.
    void keepRows(QList<int> kept)
    {
        if (interim()) { // the numbers won't hold until the last step
            QList<Row> rows;
            for (const int row : std::as_const(kept))
                rows.append(at(row));
            return replaceRows(rows);
        }
        const RowChanges changes(rowCount(), kept);
        const bool resets = changes.callForReset();
        resets ? beginResetModel() : tellSteps(changes);
        arrange(kept + changes.gone());
        m_rows.erase(m_rows.begin() + kept.size(), m_rows.end());
        m_index = {};
        if (resets) endResetModel();
        if (changes.oldCount() != changes.newCount()) Q_EMIT countChanged();
        makeChangesPutOff();
    }

    void clear()
    {
        if (interim()) return afterSteps([this] { clear(); });
        if (!m_rows.isEmpty()) resetTo({});
    }

private:
    void afterSteps(std::function<void()> change) { m_putOff.append(std::move(change)); }
    void makeChangesPutOff()
    {
        while (!m_putOff.isEmpty())
            m_putOff.takeFirst()();
    }

    // Each place gets the row that `origins` names, one cycle after the other.
    void arrange(QList<int> origins)
    {
        for (int first = 0; first < origins.size(); ++first) {
            if (origins[first] == first) continue;
            Row held = std::move(m_rows[first]);
            int place = first;
            for (; origins[place] != first; place = std::exchange(origins[place], place))
                m_rows[place] = std::move(m_rows[origins[place]]);
            m_rows[place] = std::move(held);
            origins[place] = place;
        }
    }

    void resetTo(const QList<Row> &rows)
    {
        const bool sameCount = rows.size() == m_rows.size();
        beginResetModel();
        m_rows = rows;
        m_index = {};
        endResetModel();
        if (!sameCount) Q_EMIT countChanged();
    }
    const void *gadget(int row) const override { return &at(row); }
    void stepTaken() override { m_interimRows = {}; }

    QList<Row> m_rows;
    mutable KeyIndex<Row, Key> m_index;
    QList<Row> m_coming;              // while replaceRows() tells its steps
    mutable QList<Row> m_interimRows; // made only if someone asks for rows() then
    QList<std::function<void()>> m_putOff;
};

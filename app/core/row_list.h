/*
 * Holds keyed structs in a Qt list model and reports edits as single inserts, removals, moves or
 * changes; only clear() resets the model. The base class carries the signals and properties,
 * because Qt's meta-object compiler can't handle templates, and reaches a row through the untyped
 * gadget() pointer. replaceRows() is composed of the smaller edits, which wrap their change to
 * m_rows in the model's begin and end calls.
 */
#pragma once
#include <QAbstractListModel>
#include <QSet>
#include <QtQml/qqmlregistration.h>

// What a RowList is for a screen.
class RowListModel : public QAbstractListModel {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(int count READ count NOTIFY countChanged)
public:
    int count() const { return rowCount(); }
    QHash<int, QByteArray> roleNames() const override;
    QVariant data(const QModelIndex &index, int role) const override;

Q_SIGNALS:
    void countChanged();

protected:
    RowListModel(const QMetaObject &rowType, QObject *parent) : QAbstractListModel(parent), m_rowType(rowType)
    {
    }
    // Untyped, because this class doesn't know the row's struct. The pointer holds only until the
    // list next changes.
    virtual const void *gadget(int row) const = 0;

private:
    // A reference, so the meta-object must outlive the model; a row's staticMetaObject does.
    const QMetaObject &m_rowType;
};

// A list that tells its screen precisely which row came, went, moved or changed, so that the screen keeps its
// place. A row is a struct with Q_GADGET and a key; a delegate asks for its properties by their names.
//
//     RowList<UpiListDatum, &UpiListDatum::id> m_upiIds;
//     m_upiIds.replaceRows(reply.list<UpiListDatum>("data"));
template <typename Row, auto Key>
class RowList : public RowListModel {
public:
    using KeyType = std::decay_t<decltype(std::declval<Row>().*Key)>;

    explicit RowList(QObject *parent = nullptr) : RowListModel(Row::staticMetaObject, parent) {}

    int rowCount(const QModelIndex &parent = {}) const override
    {
        return parent.isValid() ? 0 : int(m_rows.size());
    }
    const QList<Row> &rows() const { return m_rows; }

    int indexOf(const KeyType &key, int from = 0) const // -1: no such row
    {
        for (int row = from; row < m_rows.size(); ++row)
            if (m_rows[row].*Key == key) return row;
        return -1;
    }

    const Row *find(const KeyType &key) const
    {
        const int row = indexOf(key);
        return row < 0 ? nullptr : &m_rows[row];
    }

    void replaceRows(const QList<Row> &rows)
    {
        QSet<KeyType> staying;
        for (const Row &row : rows)
            staying.insert(row.*Key);
        // Backwards, so that a removal doesn't shift the rows still to be checked.
        for (int row = rowCount() - 1; row >= 0; --row)
            if (!staying.contains(m_rows[row].*Key)) removeAt(row);
        if (m_rows.isEmpty()) return append(rows);

        // Rows above this one are final, so the search starts here and a match only ever moves up.
        // From A B C to C A D: B is already gone, C moves from 1 to 0, A stays at 1, D is inserted
        // at 2.
        for (int row = 0; row < rows.size(); ++row) {
            const int before = indexOf(rows[row].*Key, row);
            if (before < 0) {
                insert(row, rows[row]);
            } else {
                moveUp(before, row);
                replace(row, rows[row]);
            }
        }
        while (rowCount() > rows.size())
            removeAt(rowCount() - 1); // a key that had come twice
    }

    void append(const QList<Row> &rows)
    {
        // With no rows the last index would come before the first, which beginInsertRows() doesn't
        // allow.
        if (rows.isEmpty()) return;
        beginInsertRows({}, rowCount(), rowCount() + int(rows.size()) - 1);
        m_rows += rows;
        endInsertRows();
        Q_EMIT countChanged();
    }

    void insert(int row, const Row &value)
    {
        beginInsertRows({}, row, row);
        m_rows.insert(row, value);
        endInsertRows();
        Q_EMIT countChanged();
    }

    void replace(int row, const Row &value)
    {
        if (m_rows[row] == value) return;
        m_rows[row] = value;
        Q_EMIT dataChanged(index(row), index(row));
    }

    void removeAt(int row)
    {
        beginRemoveRows({}, row, row);
        m_rows.removeAt(row);
        endRemoveRows();
        Q_EMIT countChanged();
    }

    void clear()
    {
        if (m_rows.isEmpty()) return;
        beginResetModel();
        m_rows.clear();
        endResetModel();
        Q_EMIT countChanged();
    }

private:
    void moveUp(int from, int to)
    {
        if (from == to) return;
        // Moving up, the row to go before and the final index are the same number. Moving down
        // they differ by one, so this works only for to < from.
        beginMoveRows({}, from, from, {}, to);
        m_rows.move(from, to);
        endMoveRows();
    }
    const void *gadget(int row) const override { return &m_rows[row]; }

    QList<Row> m_rows;
};

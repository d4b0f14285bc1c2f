#include "core/lists/row_list_model.h"
#include "core/lists/row_changes.h"
#include "core/lists/runs.h"
#include <QMetaProperty>
#include <numeric>

QHash<int, QByteArray> RowListModel::roleNames() const
{
    QHash<int, QByteArray> names;
    for (int property = 0; property < m_rowType.propertyCount(); ++property)
        names.insert(Qt::UserRole + property, m_rowType.property(property).name());
    return names;
}

QVariant RowListModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid) || role < Qt::UserRole) return {};
    return m_rowType.property(role - Qt::UserRole).readOnGadget(gadget(index.row()));
}

void RowListModel::tellChanged(QList<int> rows)
{
    std::sort(rows.begin(), rows.end());
    for (const Run run : runsOf(rows))
        Q_EMIT dataChanged(index(run.first), index(run.last));
}

void RowListModel::tellSteps(const RowChanges &changes)
{
    m_interim.emplace(changes.oldCount());
    std::iota(m_interim->begin(), m_interim->end(), 0);
    tellGone(changes);

    int place = 0; // behind the last row that is where it belongs
    for (int row = 0; row < changes.newCount();) {
        if (changes.came(row)) {
            row += tellCome(changes, row, place);
        } else if (changes.moved(row)) {
            row += tellMoved(changes, row, place);
        } else {
            place = int(m_interim->indexOf(changes.origin(row++), place)) + 1;
        }
    }
    m_interim.reset();
    stepTaken();
}

void RowListModel::tellGone(const RowChanges &changes)
{
    const QList<Run> runs = runsOf(changes.gone());
    for (auto run = runs.rbegin(); run != runs.rend(); ++run) {
        beginRemoveRows({}, run->first, run->last);
        m_interim->remove(run->first, run->count());
        stepTaken();
        endRemoveRows();
    }
}

// These two bring the run that begins with `row` to `place`, and return its length.
int RowListModel::tellCome(const RowChanges &changes, int row, int &place)
{
    int count = 1;
    while (row + count < changes.newCount() && changes.came(row + count))
        ++count;

    beginInsertRows({}, place, place + count - 1);
    m_interim->insert(place, count, 0);
    for (int next = row; next < row + count; ++next)
        (*m_interim)[place++] = ~next;
    stepTaken();
    endInsertRows();
    return count;
}

int RowListModel::tellMoved(const RowChanges &changes, int row, int &place)
{
    const int from = int(m_interim->indexOf(changes.origin(row)));
    int count = 1;
    while (row + count < changes.newCount() && from + count < m_interim->size() &&
           changes.moved(row + count) && changes.origin(row + count) == m_interim->at(from + count))
        ++count;

    const Run run{from, from + count - 1};
    if (beginMoveRows({}, run.first, run.last, {}, place)) {
        moveRun(*m_interim, run, place);
        stepTaken();
        endMoveRows();
    }
    if (from >= place) place += count;
    return count;
}

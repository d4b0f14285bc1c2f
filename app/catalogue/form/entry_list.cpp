#include "catalogue/form/entry_list.h"
#include "core/lists/search_texts.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

static int idOf(const QVariantMap &row)
{
    return row.value(u"id"_s).toInt();
}

void EntryList::open(const QList<QVariantMap> &stored, bool isFixed)
{
    m_isFixed = isFixed;
    for (int i = 0; i < stored.size(); ++i) {
        if (i < count())
            m_rows[i]->open(stored[i]); // one that the form has from the start
        else
            add(stored[i]);
        m_storedIds.insert(idOf(stored[i]));
    }
    check();
}

TypedValues *EntryList::add(const QVariantMap &values)
{
    auto *row = new TypedValues(this);
    row->open(values);
    connect(row, &TypedValues::changed, this, &EntryList::check);
    m_rows.append(row);
    m_model.append(row);
    return row;
}

TypedValues *EntryList::append(const QVariantMap &values)
{
    TypedValues *row = add(values);
    check();
    return row;
}

void EntryList::removeRow(TypedValues *row)
{
    if (!m_rows.removeOne(row)) return;
    m_model.take(row); // it stays a child: its fields outlive this call
    check();
}

bool EntryList::endsEmpty() const
{
    return beginsRows() && !m_rows.isEmpty() && !isStored(m_rows.last()) && m_rows.last()->isUntouched();
}

std::span<TypedValues *const> EntryList::countedRows() const
{
    return {m_rows.constData(), size_t(m_rows.size() - endsEmpty())};
}

void EntryList::check()
{
    const auto counted = countedRows();
    if (qsizetype(counted.size()) < m_rows.size()) m_rows.last()->setFaults({});
    QSet<QByteArray> names;
    for (TypedValues *row : counted) {
        QVariantMap faults = faultsOf(*row);
        const QByteArray name = SearchTexts::folded(row->text(nameKey()));
        if (name.isEmpty())
            faults.insert(nameKey(), qsTr("entrymissing"));
        else if (names.contains(name))
            faults.insert(nameKey(), qsTr("entryrepeated"));
        names.insert(name);
        row->setFaults(faults);
    }
    Q_EMIT changed();
}

bool EntryList::isFaulty() const
{
    return std::ranges::any_of(countedRows(), &TypedValues::isFaulty);
}

bool EntryList::isChanged() const
{
    const auto rows = countedRows();
    return qsizetype(rows.size()) != m_storedIds.size() ||
           std::ranges::any_of(rows, [this](const TypedValues *row) {
               return !m_storedIds.contains(idOf(row->values())) || !row->changes().isEmpty();
           });
}

bool EntryList::holdsInput() const
{
    return std::ranges::count_if(m_rows, &EntryList::isStored) < m_storedIds.size() ||
           std::ranges::any_of(m_rows, [](const TypedValues *row) { return !row->changes().isEmpty(); });
}

void EntryList::doubt()
{
    for (TypedValues *row : std::as_const(m_rows)) {
        row->doubt();
        if (!idOf(row->values())) m_unansweredNames.insert(row, row->text(nameKey()));
    }
}

int EntryList::idAmong(const QList<QVariantMap> &present, const TypedValues *row) const
{
    if (!m_unansweredNames.contains(row)) return idOf(row->values());
    for (const QVariantMap &stored : present)
        if (!m_storedIds.contains(idOf(stored)) &&
            m_unansweredNames.contains(row, stored[nameKey()].toString()))
            return idOf(stored);
    return 0;
}

QList<QVariantMap> EntryList::laidOver(const QList<QVariantMap> &present) const
{
    QHash<int, QVariantMap> byId;
    for (const QVariantMap &row : present)
        if (idOf(row)) byId.insert(idOf(row), row);

    QList<QVariantMap> rows;
    QSet<int> known = m_storedIds;
    for (const TypedValues *row : countedRows()) {
        const int id = idAmong(present, row);
        if (id) known.insert(id);
        const QVariantMap changes = changesOf(*row);
        if (id && !byId.contains(id) && changes.isEmpty()) continue;
        QVariantMap laid = byId.value(id, row->values());
        laid.insert(changes);
        if (!byId.contains(id)) laid.remove(u"id"_s);
        rows.append(laid);
    }
    for (const QVariantMap &row : present)
        if (!known.contains(idOf(row))) rows.append(row);
    return rows;
}

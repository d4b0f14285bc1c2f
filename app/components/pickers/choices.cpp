#include "components/pickers/choices.h"
#include <QJSEngine>

void Choices::offer(const QJSValue &items, const QJSValue &itemLabel, const QJSValue &subtitleBuilder)
{
    searchIn(nullptr);
    setFilter({});
    m_label = itemLabel;
    m_subtitle = subtitleBuilder;
    m_items.emplace(items, qjsEngine(this));
    m_texts.emplace(m_items->rows(), [this](int row) {
        return QStringList{m_items->text(row, m_label), m_items->text(row, m_subtitle)};
    });
    searchIn(&*m_texts);
}

int Choices::firstChosen() const
{
    for (int row = 0; row < count() && !m_chosen.isEmpty(); ++row)
        if (m_chosen.contains(label(row))) return row;
    return -1;
}

QJSValue Choices::chosen() const
{
    QJSValue list = qjsEngine(this)->newArray(uint(m_chosen.size()));
    for (int place = 0; place < m_chosen.size(); ++place)
        list.setProperty(quint32(place), m_chosen[place].item);
    return list;
}

void Choices::setChosen(const QJSValue &items)
{
    m_chosen.clear();
    for (const QJSValue &item : PickerItems::elements(items))
        m_chosen.append({item, m_label.of(item)});
    tellChosen();
}

void Choices::toggle(int row)
{
    if (m_chosen.removeAll(label(row)) == 0) m_chosen.append({item(row), label(row)});
    tellChosen();
}

void Choices::tellChosen()
{
    if (count() > 0) Q_EMIT dataChanged(index(0), index(count() - 1), {Chosen});
    Q_EMIT chosenChanged();
}

QVariant Choices::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid)) return {};
    if (role == Label) return label(index.row());
    if (role == Subtitle) return m_items->text(sourceRow(index.row()), m_subtitle);
    return role == Chosen ? QVariant(m_chosen.contains(label(index.row()))) : QVariant();
}

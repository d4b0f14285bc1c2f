#include "components/pickers/choices.h"
#include <QJSEngine>

static QString text(const QJSValue &function, const QJSValue &item)
{
    const QJSValue text = function.isCallable() ? function.call({item}) : QJSValue();
    return text.isUndefined() || text.isNull() ? QString() : text.toString();
}

// Each row as an object with its roles.
static QJSValueList rows(const QAbstractItemModel &model, QJSEngine &engine)
{
    QJSValueList rows;
    const QHash<int, QByteArray> roles = model.roleNames();
    for (int row = 0; row < model.rowCount(); ++row) {
        QJSValue object = engine.newObject();
        for (auto role = roles.begin(); role != roles.end(); ++role)
            object.setProperty(QString::fromUtf8(*role),
                               engine.toScriptValue(model.index(row, 0).data(role.key())));
        rows.append(object);
    }
    return rows;
}

static QJSValueList elements(const QJSValue &list)
{
    QJSValueList elements;
    const quint32 length = list.property(QStringLiteral("length")).toUInt();
    for (quint32 place = 0; place < length; ++place)
        elements.append(list.property(place));
    return elements;
}

void Choices::offer(const QJSValue &items, const QJSValue &itemLabel, const QJSValue &subtitleBuilder)
{
    m_itemLabel = itemLabel;
    m_offers.clear();
    const auto *model = qobject_cast<QAbstractItemModel *>(items.toQObject());
    for (const QJSValue &item : model ? rows(*model, *qjsEngine(this)) : elements(items))
        m_offers.append({item, text(itemLabel, item), text(subtitleBuilder, item)});
    search();
}

int Choices::firstChosen() const
{
    for (int row = 0; row < rowCount(); ++row)
        if (m_chosen.contains(shown(row))) return row;
    return -1;
}

void Choices::setQuery(const QString &query)
{
    if (m_query == query.trimmed()) return;
    m_query = query.trimmed();
    search();
    Q_EMIT queryChanged();
}

void Choices::search()
{
    beginResetModel();
    m_shown.clear();
    for (int place = 0; place < m_offers.size(); ++place)
        if (m_offers[place].holds(m_query)) m_shown.append(place);
    endResetModel();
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
    for (const QJSValue &item : elements(items))
        m_chosen.append({item, text(m_itemLabel, item), {}});
    tellChosen();
}

void Choices::toggle(int row)
{
    if (m_chosen.removeAll(shown(row)) == 0) m_chosen.append(shown(row));
    tellChosen();
}

void Choices::leaveOutChosen()
{
    m_offers.removeIf([this](const Offer &offer) { return m_chosen.contains(offer); });
    search();
}

void Choices::tellChosen()
{
    if (!m_shown.isEmpty()) Q_EMIT dataChanged(index(0), index(rowCount() - 1), {Chosen});
    Q_EMIT chosenChanged();
}

QVariant Choices::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid)) return {};
    const Offer &offer = shown(index.row());
    if (role == Label) return offer.label;
    if (role == Subtitle) return offer.subtitle;
    return role == Chosen ? QVariant(m_chosen.contains(offer)) : QVariant();
}

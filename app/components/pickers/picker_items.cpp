#include "components/pickers/picker_items.h"
#include <QJSEngine>

QString PickerItems::Text::of(const QJSValue &item) const
{
    const QJSValue text = way.isString() ? item.property(way.toString()) : way.call({item});
    return text.isUndefined() || text.isNull() ? QString() : text.toString();
}

PickerItems::PickerItems(const QJSValue &items, QJSEngine *engine)
    : m_engine(engine),
      m_model(qobject_cast<QAbstractItemModel *>(items.toQObject()))
{
    if (m_model) return;
    m_list = elements(items);
    m_listRows.setStringList(QStringList(m_list.size()));
    m_model = &m_listRows;
}

QJSValue PickerItems::item(int row) const
{
    if (!m_model || !m_model->hasIndex(row, 0)) return {};
    if (m_model == &m_listRows) return m_list[row];
    QJSValue item = m_engine->newObject();
    const QHash<int, QByteArray> roles = m_model->roleNames();
    for (auto role = roles.begin(); role != roles.end(); ++role)
        item.setProperty(QString::fromUtf8(*role),
                         m_engine->toScriptValue(m_model->index(row, 0).data(role.key())));
    return item;
}

QString PickerItems::text(int row, const Text &text) const
{
    if (!m_model || !(text.way.isString() || text.way.isCallable())) return {};
    if (text.way.isString() && m_model != &m_listRows) return text.role.of(*m_model, row).toString();
    return text.of(item(row));
}

QJSValueList PickerItems::elements(const QJSValue &list)
{
    QJSValueList elements;
    const quint32 length = list.property(QStringLiteral("length")).toUInt();
    for (quint32 place = 0; place < length; ++place)
        elements.append(list.property(place));
    return elements;
}

#include "navigation/keyboard_keeper.h"
#include <QScopedValueRollback>

void KeyboardKeeper::add(QQuickItem *layer, bool takesKeyboard)
{
    m_layers.insert(takesKeyboard ? 0 : m_layers.size(), layer);
    connect(layer, &QQuickItem::visibleChanged, this, &KeyboardKeeper::handOver);
    connect(layer, &QQuickItem::focusChanged, this, [this, layer](bool hasIt) {
        if (hasIt && !m_handingOver) m_layers.move(m_layers.indexOf(layer), 0);
    });
    handOver();
}

void KeyboardKeeper::remove(QQuickItem *layer)
{
    layer->disconnect(this);
    m_layers.removeOne(layer);
    handOver();
}

void KeyboardKeeper::handOver()
{
    const QScopedValueRollback handingOver(m_handingOver, true);
    for (QQuickItem *layer : std::as_const(m_layers))
        if (layer && layer->isVisible()) return layer->setFocus(true);
}

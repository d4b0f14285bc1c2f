#include "restaurant/arrow_scope.h"
#include <QQuickWindow>
#include <QTransform>

// Turns places so that this arrow leads downwards.
static std::optional<QTransform> turnFor(const QKeyEvent &event)
{
    if (event.modifiers() & ~Qt::KeypadModifier) return std::nullopt;
    switch (event.key()) {
    case Qt::Key_Down:
        return QTransform();
    case Qt::Key_Up:
        return QTransform(1, 0, 0, -1, 0, 0);
    case Qt::Key_Right:
        return QTransform(0, 1, 1, 0, 0, 0);
    case Qt::Key_Left:
        return QTransform(0, -1, 1, 0, 0, 0);
    default:
        return std::nullopt;
    }
}

static void collectButtons(QQuickItem *item, QList<QQuickItem *> &buttons)
{
    item->ensurePolished(); // cards that have just come lie all in one place
    for (QQuickItem *child : item->childItems()) {
        if (!child->isVisible() || !child->isEnabled()) continue;
        if (child->activeFocusOnTab())
            buttons.append(child);
        else
            collectButtons(child, buttons);
    }
}

// Straight on, if there is anything.
static double distance(const QRectF &from, const QRectF &to)
{
    const double ahead = std::max({0.0, to.top() - from.bottom(), from.top() - to.bottom()});
    const double aside = std::max({0.0, to.left() - from.center().x(), from.center().x() - to.right()});
    return ahead + 30 * aside;
}

ArrowScope::ArrowScope(QQuickItem *parent) : QQuickItem(parent)
{
    setFlag(ItemIsFocusScope);
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow *window) {
        if (window) connect(window, &QQuickWindow::activeFocusItemChanged, this, &ArrowScope::notePlace);
    });
}

QRectF ArrowScope::placeOf(const QQuickItem *button) const
{
    return mapRectFromItem(button, button->boundingRect());
}

void ArrowScope::notePlace()
{
    const QQuickItem *focused = window() ? window()->activeFocusItem() : nullptr;
    if (focused && focused->activeFocusOnTab() && isAncestorOf(focused)) m_place = placeOf(focused);
}

void ArrowScope::keyPressEvent(QKeyEvent *event)
{
    const std::optional<QTransform> turn = turnFor(*event);
    if (!turn) return event->ignore();

    QList<QQuickItem *> buttons;
    collectButtons(this, buttons);
    const qsizetype present = buttons.indexOf(window()->activeFocusItem());
    if (present >= 0) m_place = placeOf(buttons.takeAt(present));

    const QRectF from = turn->mapRect(m_place);
    QQuickItem *nearest = nullptr;
    double least = qInf();
    for (QQuickItem *button : std::as_const(buttons)) {
        const QRectF to = turn->mapRect(placeOf(button));
        const bool isAhead = to.top() >= from.center().y() && to.center().y() > from.bottom();
        if (present >= 0 && !isAhead) continue;
        if (const double way = distance(from, to); way < least) {
            least = way;
            nearest = button;
        }
    }
    if (!nearest) return event->ignore();
    nearest->forceActiveFocus(Qt::TabFocusReason); // which shows it, and scrolls it into sight
}

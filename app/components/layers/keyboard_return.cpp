#include "components/layers/keyboard_return.h"
#include "core/pages/this_page.h"
#include "navigation/focused_text_field.h"
#include <QGuiApplication>
#include <QPointerEvent>
#include <QQuickWindow>
#include <QStyleHints>

KeyboardReturn::KeyboardReturn(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow *window) {
        if (!window) return;
        window->installEventFilter(this);
        connect(window, &QQuickWindow::activeFocusItemChanged, this, [this] { m_hasMoved = true; });
        // Later: between a wait and the sheet that follows it, the page has the keyboard for a moment.
        connect(window, &QQuickWindow::activeFocusItemChanged, this, &KeyboardReturn::returnOwed,
                Qt::QueuedConnection);
    });
}

bool KeyboardReturn::eventFilter(QObject *, QEvent *event)
{
    switch (event->type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
    case QEvent::TouchBegin:
        m_hasMoved = false;
        break;
    case QEvent::MouseButtonRelease:
    case QEvent::TouchEnd:
        endClick(*static_cast<QPointerEvent *>(event));
        break;
    default:
        break;
    }
    return false;
}

static PanelPage *pageOf(const QObject *object)
{
    return qobject_cast<PanelPage *>(ThisPage::of(object));
}

// Each returns the keyboard to the other.
static bool belongTogether(const PanelPage *one, const PanelPage *other)
{
    return one == other || one->masterCompanion == other || other->masterCompanion == one;
}

const QQuickItem *KeyboardReturn::holder() const
{
    const QQuickItem *item = window() ? window()->activeFocusItem() : nullptr;
    return item && parentItem()->isAncestorOf(item) && pageOf(item) ? item : nullptr;
}

void KeyboardReturn::endClick(const QPointerEvent &release)
{
    const QEventPoint &point = release.points().first();
    const QObject *pressed = release.exclusiveGrabber(point);
    const auto *item = qobject_cast<const QQuickItem *>(pressed);
    const QQuickItem *field = window()->activeFocusItem();
    const QPointF way = point.position() - point.pressPosition();

    Click click;
    click.page = pageOf(pressed ? pressed : field); // a mere text takes no click
    click.isByFinger = release.pointerType() == QPointingDevice::PointerType::Finger;
    const bool isInList = item && !parentItem()->isAncestorOf(item); // or in a menu, which a field has opened
    const bool isDrag = way.manhattanLength() > QGuiApplication::styleHints()->startDragDistance() &&
                        !(item && item->inherits("QQuickAbstractButton")); // which is pressed all the same
    click.isForField = isInList || isDrag || (field && (field == item || field->isAncestorOf(item)));
    // A button that loses the keyboard before it gets the release would lose its click, too.
    QMetaObject::invokeMethod(this, [this, click] { returnAfter(click); }, Qt::QueuedConnection);
}

void KeyboardReturn::returnAfter(const Click &click)
{
    returnOwed();
    if (!click.page || !click.page->isOpen()) return;
    m_owed.removeAll(click.page);
    const QQuickItem *item = holder();
    if (!item || (m_hasMoved && !belongTogether(pageOf(item), click.page))) {
        if (!click.isByFinger) m_owed += click.page;
        return;
    }
    // After a tap only out of a field, or a keyboard on the screen would come up each time.
    const bool stays = takesText(item) ? m_hasMoved || click.isForField : click.isByFinger;
    if (!stays) Q_EMIT click.page->keyboardReturned();
}

void KeyboardReturn::returnOwed()
{
    const QQuickItem *item = holder();
    if (!item || QGuiApplication::mouseButtons()) return;
    for (const QPointer<PanelPage> &page : QList(m_owed)) {
        if (page && !belongTogether(pageOf(item), page)) continue;
        m_owed.removeAll(page);
        // A field has been given it for a reason, such as a quantity that was refused.
        if (page && !takesText(item)) Q_EMIT page->keyboardReturned();
    }
}

#include "cart/scanning/unasked_question.h"
#include "core/pages/open_page.h"
#include "dialogs/top_sheet.h"
#include "navigation/kept_keys.h"
#include <QGuiApplication>
#include <QQuickItem>

using namespace Qt::StringLiterals;

static QQuickItem *heldButton()
{
    auto *holder = qobject_cast<QQuickItem *>(QGuiApplication::focusObject());
    return holder && holder->inherits("QQuickAbstractButton") ? holder : nullptr;
}

bool UnaskedQuestion::isOpen()
{
    return topSheet() && topSheet()->properties()[u"comesByItself"_s].toBool();
}

bool UnaskedQuestion::isRead()
{
    return isOpen() && heldButton();
}

void UnaskedQuestion::show()
{
    if (!heldButton()) pressAgain(QKeyEvent(QEvent::KeyPress, Qt::Key_Tab, Qt::NoModifier));
}

void UnaskedQuestion::leave()
{
    if (QQuickItem *button = heldButton()) button->setFocus(false);
}

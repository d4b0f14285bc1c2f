#include "dialogs/sheet.h"

Sheet::Sheet(const QString &name, const QVariantMap &properties, Kind kind, QObject *parent)
    : OpenPage(name, properties, parent),
      m_kind(kind)
{
}

void Sheet::holdUp()
{
    m_isHeldUp = true;
    Q_EMIT heldUp();
}

SheetScope *Sheet::qmlAttachedProperties(QObject *item)
{
    return new SheetScope(item);
}

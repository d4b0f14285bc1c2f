#include "dialogs/sheet.h"

Sheet::Sheet(const QString &name, const QVariantMap &properties, Kind kind, QObject *parent)
    : OpenPage(name, properties, parent),
      m_kind(kind)
{
}

SheetScope *Sheet::qmlAttachedProperties(QObject *item)
{
    return new SheetScope(item);
}

#include "dialogs/sheet.h"
#include "core/enclosing.h"
#include "core/pages.h"

Sheet::Sheet(const QString &name, const QVariantMap &properties, Kind kind, QObject *parent)
    : QObject(parent),
      m_name(name),
      m_properties(properties),
      m_kind(kind)
{
}

SheetScope *Sheet::qmlAttachedProperties(QObject *item)
{
    return new SheetScope(item);
}

QUrl Sheet::content() const
{
    return Pages::file(m_name);
}

void Sheet::close(const QVariant &result)
{
    if (answer.isGiven()) return;
    answer.give(result);
    Q_EMIT closed();
}

Sheet *SheetScope::sheet() const
{
    return enclosing<Sheet, SheetScope>(parent(), [](const auto &scope) { return scope.m_sheet.get(); });
}

void SheetScope::setSheet(Sheet *sheet)
{
    m_sheet = sheet;
    Q_EMIT sheetChanged();
}

void SheetScope::close(const QVariant &answer)
{
    if (Sheet *enclosing = sheet()) enclosing->close(answer);
}

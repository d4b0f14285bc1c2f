#pragma once
#include <QStringList>

// The kinds of paper that each have a printer of their own.
namespace printerRole {
inline const QString kot = QStringLiteral("kot");
inline const QString invoice = QStringLiteral("invoice");
inline const QString counter = QStringLiteral("counter"); // bills that were requested at a table
inline const QString barcode = QStringLiteral("barcode");

inline QStringList inSettings()
{
    return {kot, invoice, counter};
}
} // namespace printerRole

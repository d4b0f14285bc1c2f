#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// What an editor writes, by the server's numbers.
namespace Editing {
Q_NAMESPACE
QML_ELEMENT
enum BillType { Sale = 1, SaleReturn = 2, Purchase = 3 };
Q_ENUM_NS(BillType)
} // namespace Editing

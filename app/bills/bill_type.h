#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// `BillType::Purchase` in C++, `BillType.Purchase` in QML. A Q_PROPERTY has to name it Billing::BillType.
namespace Billing {
Q_NAMESPACE
QML_NAMED_ELEMENT(BillType)
enum class BillType { Sale = 1, SaleReturn, Purchase, PurchaseReturn }; // the server's numbers
Q_ENUM_NS(BillType)
} // namespace Billing
using Billing::BillType;

// A bill of an unknown type counts as a sale.
constexpr BillType billTypeOf(int number)
{
    return number >= int(BillType::Sale) && number <= int(BillType::PurchaseReturn) ? BillType(number)
                                                                                    : BillType::Sale;
}

constexpr bool isReturn(BillType type)
{
    return type == BillType::SaleReturn || type == BillType::PurchaseReturn;
}

// What a party has sold to the shop, or brought back. The dues of such bills go out.
constexpr bool isOwedByShop(BillType type)
{
    return type == BillType::Purchase || type == BillType::SaleReturn;
}

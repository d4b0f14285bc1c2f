#pragma once

enum class BillType { Sale = 1, SaleReturn, Purchase, PurchaseReturn }; // the server's numbers

// A bill of an unknown type counts as a sale.
constexpr BillType billTypeOf(int number)
{
    return number >= int(BillType::Sale) && number <= int(BillType::PurchaseReturn) ? BillType(number)
                                                                                    : BillType::Sale;
}

#include "printing/bill/bill_copies.h"
#include <unordered_map>

static int copiesOfAll = 0;

BillCopies &BillCopies::of(int billId)
{
    static std::unordered_map<int, BillCopies> bills; // whose entries stay in their place
    return bills[billId];
}

int BillCopies::latest()
{
    return copiesOfAll;
}

void BillCopies::add()
{
    newest = ++copiesOfAll;
}

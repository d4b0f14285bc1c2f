#pragma once
#include "business/business_change.h"

struct MenuLabelInput {
    int id = 0; // 0: a new one
    QString labelName;
    std::optional<QList<int>> productIds = {}; // in place of all its products; none: they stay
};

// The labels are read again, and the stock too where its products' labels may have changed.
QCoro::Task<ChangeOutcome> saveMenuLabel(const MenuLabelInput &label);
QCoro::Task<ChangeOutcome> deleteMenuLabel(int labelId);

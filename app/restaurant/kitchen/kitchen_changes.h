#pragma once
#include "business/business_change.h"
#include "restaurant/records/kitchen_status.h"

// The window stays free meanwhile: a cook moves one line after the other. Local lines are left out, for the
// server doesn't know their ids.
QCoro::Task<ChangeOutcome> UpdateKitchenItemStatus(QList<int> lineIds, KitchenStatus status);

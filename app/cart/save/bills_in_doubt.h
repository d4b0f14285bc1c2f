#pragma once
#include "cart/save/sent_bill.h"
#include "server/in_doubt.h"

inline InDoubt<SentBill> billsInDoubt(QStringLiteral("bill"));

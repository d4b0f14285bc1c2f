#pragma once
#include "restaurant/records/table_guest.h"

// A question before a guest pays, with what the kitchen's screen will lose: his dishes that are not served
// yet. A kitchen that cooks from paper marks none as served, and loses nothing.
QString withUnservedDishes(const QString &question, const GuestTest &payer);

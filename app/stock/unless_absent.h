#pragma once
#include "server/record.h"

// For a figure that not every product has: an absent one stays as it is, a senseless one leaves the record
// out.
template <typename Number>
void requiredUnlessAbsent(Fields &json, const char *key, Number &value, const char *otherKey = nullptr)
{
    std::optional found = value;
    json.required(key, found, otherKey);
    value = *found;
}

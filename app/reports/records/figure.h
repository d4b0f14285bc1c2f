#pragma once
#include "server/record.h"

// For amounts, quantities and whatever holds them. An absent one is 0 or empty; a senseless one leaves its
// record out, for a 0 in its place would be believed.
template <typename Value>
void figure(Fields &json, const char *key, Value &value)
{
    std::optional<Value> found = value;
    json.required(key, found);
    value = *found;
}

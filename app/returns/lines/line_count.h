#pragma once
#include "returns/lines/return_line_item.h"
#include "stock/finding/typed_count.h"

// Puts the line in the place of what it was. False: that has changed otherwise, or is gone.
using PutLine = std::function<bool(const ReturnLineItem &before, const ReturnLineItem &after)>;

// Behind a line that has just been ticked or added, a number is how many of it come back.
TypedCount::Added countOf(const ReturnLineItem &line, const PutLine &put);

#pragma once
#include <QStringView>
#include <optional>

// The units, batches and serial numbers of a product are told apart by their ids. One that came without gets
// a number below 0, made of its name, so that each load gives it the same. No request carries that.
int rowIdOf(QStringView name);
std::optional<int> knownId(int id); // what the server calls it; nothing: it came without an id, or is none

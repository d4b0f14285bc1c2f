#pragma once
#include <QString>

// Every decimal that it has, and at least one: "250.0", "12.55". Money::unknown is a dash here, too.
QString decimalText(double number);

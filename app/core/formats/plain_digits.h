#pragma once
#include <QString>

QString withPlainDigits(QString text); // Hindi ones as 0 to 9

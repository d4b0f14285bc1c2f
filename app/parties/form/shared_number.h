#pragma once
#include <QCoroTask>

// The server finds a customer by his number, so a second account with it begins only if the user wants it.

// However it is written: "+91 98220-12345" is 9822012345. Empty: there is none, for which some write "0".
QString bareNumber(const QString &number);

// Asks if a party of the list has the number already, other than `owner`, the id of the one that is edited.
// The question goes away with its `form`.
QCoro::Task<bool> mayShareNumber(QString number, QObject *form, int owner = 0);

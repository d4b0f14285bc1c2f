#pragma once
#include <QCoroTask>
#include <QString>

// Before a save that changes the stock otherwise than its user may think. The keyboard is on "Cancel".
QCoro::Task<bool> isAgreed(QString title, QString message);

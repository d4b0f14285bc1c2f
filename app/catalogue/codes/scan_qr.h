#pragma once
#include "catalogue/form/typed_values.h"
#include <QCoroTask>
#include <QPointer>

QCoro::Task<QString> scanQR(); // asks the user for one code; empty: he gave none
QCoro::Task<bool> scanInto(QPointer<TypedValues> typed, QString key); // false: nothing has changed

#pragma once
#include <QCoroTask>
#include <QJsonObject>

// Signs another device in to this account, by the code that it shows.
namespace deviceLinking {
QCoro::Task<void> scanQR(); // a code that is somebody's card goes to the address book instead

// What the server says to it.
void succeeded(const QJsonObject &payload);
void failed(const QJsonObject &payload);
} // namespace deviceLinking

#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// `KitchenStatus::Ready` in C++, `KitchenStatus.Ready` in QML. A Q_PROPERTY has to name it
// Cooking::KitchenStatus.
namespace Cooking {
Q_NAMESPACE
QML_NAMED_ELEMENT(KitchenStatus)
enum class KitchenStatus { Pending = 1, Preparing, Ready, Served, Cancelled }; // the server's codes
Q_ENUM_NS(KitchenStatus)
} // namespace Cooking
using Cooking::KitchenStatus;

KitchenStatus kitchenStatusOf(const QString &codeOrWord); // what is unknown counts as pending
QString codeOf(KitchenStatus status);

class Fields;
void kitchenStatusField(Fields &json, KitchenStatus &status);

#include "navigation/root_navigator.h"

void RootNavigator::replaceAll(const QString &name, const QVariantMap &properties)
{
    closeStack();
    push(name, properties);
}

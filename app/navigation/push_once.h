#pragma once
#include <QVariantMap>
#include <functional>

// Opens a page in the main screen that is to be there only once for its subject. If it is on top, it stays as
// it is; one that lies under others gives way to the new one. `isTheSame` is asked with an open page's
// arguments.
void pushOnce(const QString &name, const QVariantMap &properties,
              const std::function<bool(const QVariantMap &)> &isTheSame);

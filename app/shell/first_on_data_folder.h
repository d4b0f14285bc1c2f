#pragma once
#include <QCoroTask>
#include <QPointer>

class QQuickView;

// Whether the data folder is ours from now on. False: the program that runs on it has got our arguments, or
// doesn't answer, and the user has given up.
QCoro::Task<bool> isFirstOnDataFolder(QPointer<QQuickView> view);

#pragma once
#include <functional>

class QObject;

// Calls back when the live channel has been lost and is there again: what other tills told meanwhile never
// comes.
void onMissedUpdates(QObject *listener, std::function<void()> readAnew);

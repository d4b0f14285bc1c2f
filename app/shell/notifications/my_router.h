#pragma once
#include <QString>

// The pages that a notification can lead to, by the server's names for them.
class MyRouter {
public:
    static void navigate(const QString &route);
};

#pragma once
#include <QString>

// The desktop's way to pass a text on to other programs.
class Sharing {
public:
    virtual ~Sharing() = default;
    virtual bool share(const QString &text, const QString &subject) = 0; // false: not available here
};

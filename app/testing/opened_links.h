#pragma once
#include "platform/link_opener.h"

// A browser that only notes what it was given.
class OpenedLinks : public LinkOpener {
public:
    bool open(const QUrl &link) override
    {
        last = link;
        return true;
    }

    QUrl last;
};

#pragma once
#include "platform/link_opener.h"

class QtLinkOpener : public LinkOpener {
public:
    bool open(const QUrl &link) override;
};

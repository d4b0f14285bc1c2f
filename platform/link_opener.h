#pragma once
#include <QUrl>

// Opens a web page in the browser, or a file or folder in the program that is made for it.
class LinkOpener {
public:
    virtual ~LinkOpener() = default;
    virtual bool open(const QUrl &link) = 0;
};

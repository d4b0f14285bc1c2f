#pragma once
#include <QString>

// Where the server is. Both end in "/".
class Urls {
public:
    static QString baseurl();     // REST calls, live channel and pictures
    static QString deeplinkurl(); // links in QR codes and shared texts
};

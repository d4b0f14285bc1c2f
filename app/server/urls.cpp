#include "server/urls.h"

QString Urls::baseurl()
{
    return qEnvironmentVariable("QUORVAN_SERVER");
}

QString Urls::deeplinkurl()
{
    return baseurl();
}

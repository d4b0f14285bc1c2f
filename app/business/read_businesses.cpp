#include "business/read_businesses.h"
#include "business/add_busines_provider.h"

QCoro::Task<bool> readBusinesses()
{
    const bool hadNone = !business->id();
    if (!co_await business->MyBusineesList()) co_return false;
    if (hadNone) business->refresh();
    co_return true;
}

#include "server/session.h"
#include "core/pref_utils.h"
#include <vector>

static std::vector<std::function<void()>> &parts()
{
    static std::vector<std::function<void()>> parts;
    return parts;
}

static int sessions = 0;

void Session::onEnd(std::function<void()> empty)
{
    parts().push_back(std::move(empty));
}

void Session::end()
{
    ++sessions;
    PrefUtils::clearPrefs();
    for (const auto &empty : parts()) empty();
}

int Session::number()
{
    return sessions;
}

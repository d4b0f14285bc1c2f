#pragma once
#include <functional>

// The one way out of a session. Whatever holds data of the signed-in account says in its setUp() how it is
// emptied; nothing of the account is left for whoever signs in next.
class Session {
public:
    static void onEnd(std::function<void()> empty);
    static void end();

    // Grows with each end. A reply to a request of an earlier session is dropped.
    static int number();
};

inline void endSession()
{
    Session::end();
}

#pragma once
#include <QCoroTask>
#include <functional>

// Tells the user, one after the other, what has become of bills or payments that an earlier run or session of
// the program has sent and got no answer to. The server can say so only once it is surely done with them, and
// when their business is open; each bill list that comes is a chance to ask.
class LeftSends {
public:
    struct Sent {
        qint64 settledFrom = 0;                  // by Clock
        std::function<QCoro::Task<bool>()> tell; // and ends the doubt; false: the server could not be asked
    };
    explicit LeftSends(std::function<QList<Sent>(int business)> left) : m_left(std::move(left)) {}

    void follow(); // with each session

private:
    QCoro::Task<void> goThrough();

    const std::function<QList<Sent>(int business)> m_left;
    bool m_follows = false;
    bool m_isAtIt = false;
};

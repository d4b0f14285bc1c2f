#pragma once
#include "bills/tell_news.h"
#include "server/in_doubt.h"

// Tells the user, one after the other, what has become of bills or payments that an earlier run or session of
// the program has sent and got no answer to. The server can say so only once it is surely done with them, and
// when their business is open; each bill list that comes is a chance to ask.
class LeftSends {
public:
    // `tell` does so with tellNews(), and ends the doubt, unless it can't be told yet.
    template <typename Kind>
    LeftSends(InDoubt<Kind> &doubts, QCoro::Task<void> (*tell)(Kind))
        : m_left([&doubts, tell](int business) {
              QList<Sent> left;
              for (const Kind &sent : doubts.leftEarlier(business))
                  left.append({sent.settledFrom, std::bind_front(tell, sent)});
              return left;
          })
    {
    }

    void follow(); // with each session

private:
    struct Sent {
        qint64 settledFrom; // by Clock
        std::function<QCoro::Task<void>()> tell;
    };

    QCoro::Task<void> goThrough();

    const std::function<QList<Sent>(int business)> m_left;
    bool m_follows = false;
    bool m_isAtIt = false;
};

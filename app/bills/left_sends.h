#pragma once
#include "bills/tell_news.h"
#include "server/in_doubt.h"

// What is told of one of them.
struct LeftNews {
    dialogs::Question words;
    std::function<bool()> isWanted; // until then
    std::function<void(const QVariant &answer)> settle;
};

// Finds out what has become of bills or payments that got no answer, in this session or an earlier one, and
// tells the user. The server can say so only once it is surely done with them, and when their business is
// open. What can't be told yet is looked up again a minute later, and with each bill list that comes.
class LeftSends {
public:
    // `lookUp` gives nothing if there is nothing to tell, or not yet.
    template <typename Kind>
    LeftSends(InDoubt<Kind> &doubts, QCoro::Task<std::optional<LeftNews>> (*lookUp)(Kind))
        : m_left([&doubts, lookUp](int business) {
              QList<Sent> left;
              for (const Kind &sent : doubts.of(business))
                  left.append({sent.note, std::bind_front(lookUp, sent)});
              return left;
          })
    {
        doubts.whenAdded([this] { goThrough(); });
    }

    void follow(); // with each session

private:
    struct Sent {
        SentNote::Ref note;
        std::function<QCoro::Task<std::optional<LeftNews>>()> lookUp;
    };

    QCoro::Task<void> goThrough();
    void goThroughAt(qint64 hour);
    QCoro::Task<void> tell(LeftNews news, const SentNote *note);

    const std::function<QList<Sent>(int business)> m_left;
    QSet<const SentNote *> m_told; // or about to be, once nobody writes
    bool m_follows = false;
    bool m_isAtIt = false;
    int m_alarm = 0; // the last one set
};

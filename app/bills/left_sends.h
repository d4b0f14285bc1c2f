#pragma once
#include "dialogs/question.h"
#include "server/in_doubt.h"
#include <QCoreApplication>

// What is told of one of them: its title names it, and its alternative, if it has one, opens what was found.
struct LeftNews {
    dialogs::Question words;
    std::function<void()> open = {};
};

// Finds out what has become of bills or payments that got no answer, in this session or an earlier one, and
// tells the user in the strip at the window's foot. The server can say so only once it is surely done with
// them, and when their business is open. What can't be told yet is looked up again a minute later, and with
// each bill list that comes.
class LeftSends {
public:
    // `lookUp` gives nothing if there is nothing to tell, or not yet.
    template <typename Kind>
    LeftSends(InDoubt<Kind> &doubts, QCoro::Task<std::optional<LeftNews>> (*lookUp)(Kind))
        : m_left([&doubts, lookUp](int business) {
              QList<Sent> left;
              for (const Kind &sent : doubts.of(business))
                  left.append(
                      {sent.note, std::bind_front(lookUp, sent), [&doubts, sent] { doubts.settle(sent); }});
              return left;
          })
    {
        // Later: the program may be ending.
        doubts.whenAdded(
            [this] { QMetaObject::invokeMethod(qApp, [this] { goThrough(); }, Qt::QueuedConnection); });
    }

    void follow(); // with each session

private:
    struct Sent {
        SentNote::Ref note;
        QString subject() const { return note->path(); } // in the strip
        std::function<QCoro::Task<std::optional<LeftNews>>()> lookUp;
        std::function<void()> settle;
    };

    QCoro::Task<void> goThrough();
    void goThroughAt(qint64 hour);
    void takeBackAllBut(const QList<Sent> &left); // entered again, they have been asked about there
    void tell(const LeftNews &news, const QString &subject);
    QCoro::Task<void> ask(LeftNews news, QString subject);

    const std::function<QList<Sent>(int business)> m_left;
    QStringList m_told; // the subjects of those
    bool m_follows = false;
    bool m_isAtIt = false;
    int m_alarm = 0; // the last one set
};

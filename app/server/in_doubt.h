#pragma once
#include "server/sent_note.h"

// What went out without an answer. It outlives whoever has sent it: entered again, it would be stored twice.
// What an earlier run or session has left is taken from the disk when its business is open.
//
//     inline InDoubt<SentBill> billsInDoubt(u"bill"_s);
//
//     sent.note = co_await billsInDoubt.write(sent);
//     const Reply reply = co_await Api::formdatarequest(...);
//     if (reply.outcome() == Reply::Uncertain) billsInDoubt.add(sent); // else its note goes with it
//
// `Sent` is a record that has a `businessId`, a `note`, and isLike(), which tells whether the same is entered
// again.
template <typename Sent>
class InDoubt {
public:
    explicit InDoubt(const QString &kind) : m_kind(kind) {}

    // For Sent::note, before it goes out.
    QCoro::Task<SentNote::Ref> write(Sent sent) const
    {
        return SentNote::write(m_kind, sent.businessId, sent.toJson());
    }

    // The same, while it needn't be there yet: its store() is to follow.
    SentNote::Ref begin(const Sent &sent) const
    {
        return SentNote::begin(m_kind, sent.businessId, sent.toJson());
    }

    void add(const Sent &sent)
    {
        if (holds(sent)) return;
        m_sent.append(sent);
        if (m_added) m_added();
    }
    void whenAdded(std::function<void()> added) { m_added = std::move(added); }
    void settle(const Sent &sent) { m_sent.removeOne(sent); }
    void settle(const QList<Sent> &all)
    {
        for (const Sent &sent : all)
            settle(sent);
    }
    bool holds(const Sent &sent) const { return m_sent.contains(sent); }
    void forget() { m_sent.clear(); } // but not what lies on the disk

    QList<Sent> like(const Sent &sent)
    {
        return those(sent.businessId, std::bind_front(&Sent::isLike, sent));
    }
    QList<Sent> of(int business)
    {
        return those(business, [](const Sent &) { return true; });
    }

private:
    QList<Sent> those(int business, const std::function<bool(const Sent &)> &are)
    {
        takeFromDisk(business);
        QList<Sent> found;
        std::ranges::copy_if(m_sent, std::back_inserter(found),
                             [&](const Sent &sent) { return sent.businessId == business && are(sent); });
        return found;
    }

    void takeFromDisk(int business)
    {
        for (const SentNote::Ref &note : SentNote::left(m_kind, business)) {
            std::optional<Sent> sent = Sent::fromJson(note->content());
            if (!sent) continue;
            sent->note = note;
            m_sent.append(*sent);
        }
    }

    const QString m_kind;
    QList<Sent> m_sent;
    std::function<void()> m_added;
};

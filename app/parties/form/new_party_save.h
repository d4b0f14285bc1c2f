#pragma once
#include "parties/party_list.h"
#include <QSet>

// Saves a new party once. After a try that got no answer the list is read before anything is sent: whoever is
// new there, with the name and number of that try, is edited from then on.
class NewPartySave : public QObject {
public:
    using QObject::QObject;

    QCoro::Task<PartyList::Saved> save(PartyListDatum typed);

private:
    struct Try {
        PartyListDatum sent;
        std::optional<QSet<int>> known; // who was there before it; nothing: the list had never come
    };
    QCoro::Task<bool> readParties();
    static std::optional<PartyListDatum> arrivedBy(const Try &earlier);
    static QCoro::Task<PartyList::Saved> complete(PartyListDatum arrived, PartyListDatum sent,
                                                  PartyListDatum typed);

    std::optional<Try> m_unanswered;
    std::optional<PartyListDatum> m_arrived; // by that try
};

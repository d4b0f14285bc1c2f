#pragma once
#include "business/business_list.h"
#include "core/lists/search_texts.h"
#include "core/provider.h"
#include "parties/party_list_datum.h"

class PartyList;
inline constexpr Provider<PartyList> partyList;

// The customers and suppliers of the selected business, loaded by whoever needs them.
class PartyList : public QUORVAN_LIST(BusinessList<PartyListDatum, &PartyListDatum::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(PartyList, partyList)

    struct Saved {
        bool accepted = false; // the form is done
        // What may go on a bill. None if the server named no id, or another business is selected by now.
        std::optional<PartyListDatum> party = {};
        bool isUncertain = false; // no answer: the server may have it
    };

    QCoro::Task<bool> getparty_list() { return load(); }
    void freshen();                // loads it unless it is new enough
    QCoro::Task<void> freshened(); // likewise, and ends when it has come or failed
    const SearchTexts *searchTexts() const { return &m_texts; }

    // Adds a party with id 0, else edits it, and tells the user how it ended. The server replaces every field
    // of the form, so an edit is laid over the party as it is by now.
    QCoro::Task<Saved> partysave(PartyListDatum party);

Q_SIGNALS:
    void edited(const PartyListDatum &party);

private:
    PartyList();

    qint64 m_askedAt = 0;
    SearchTexts m_texts{model(), [this](int row) {
                            const PartyListDatum &party = model()->at(row);
                            return QStringList{party.partyName, party.contactPersonName, party.contactNumber};
                        }};
};

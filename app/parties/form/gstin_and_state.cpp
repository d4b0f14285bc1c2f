/*
 * Keeps a party's state in step with the first two digits of its GSTIN. Changes of the number and
 * of the state list both end in `followGstin`, which sets the state only for a code it has not
 * followed yet. It writes straight into the caller's party, which must outlive this object; after
 * replacing that party the caller runs `begin`.
 */
#include "parties/form/gstin_and_state.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static QString codeOf(const QString &gstin)
{
    return gstin.trimmed().left(2);
}

GstinAndState::GstinAndState(StateList *states, PartyListDatum &party, QObject *parent)
    : QObject(parent),
      m_states(states),
      m_party(party)
{
    // The states may arrive after the GSTIN was typed; its code is then looked up again.
    connect(states->model(), &RowListModel::countChanged, this, &GstinAndState::followGstin);
}

void GstinAndState::begin()
{
    m_lastAutoStateCode.clear();
    m_keepsStoredState = !m_party.state.isEmpty();
    followGstin();
}

void GstinAndState::setGstin(const QString &gstin)
{
    if (m_party.gstNumber == gstin) return;
    m_party.gstNumber = gstin;
    // From here even an edit of the last character sets the state again, because `begin` left no
    // code as followed.
    m_keepsStoredState = false;
    followGstin();
}

bool GstinAndState::validateGst(const QString &text) const
{
    // Fifteen characters after trimming and upper-casing: "27abcde1234f1z5" fits the shape, and 27
    // must then be the code of a listed state.
    static const QRegularExpression shape(uR"(\A[0-9]{2}[A-Z]{5}[0-9]{4}[A-Z][1-9A-Z]Z[0-9A-Z]\z)"_s);
    const QString gstin = text.trimmed().toUpper();
    if (gstin.isEmpty()) return true;
    return shape.match(gstin).hasMatch() && (m_states->count() == 0 || findStateByCode(codeOf(gstin)));
}

QVariant GstinAndState::selectedState() const
{
    const StateListResult *state = m_party.state.isEmpty() ? nullptr : m_states->find(m_party.state.toInt());
    return state ? QVariant::fromValue(*state) : QVariant();
}

void GstinAndState::chooseState(int id)
{
    // Marks the present code as followed, or the next edit would overwrite the choice. With "27"
    // noted, a change further back in the number keeps the chosen state, while "29" replaces it.
    if (std::exchange(m_keepsStoredState, false)) m_lastAutoStateCode = codeOf(m_party.gstNumber);
    m_party.state = QString::number(id);
    Q_EMIT changed();
}

const StateListResult *GstinAndState::findStateByCode(const QString &code) const
{
    for (const StateListResult &state : m_states->rows())
        if (state.gstCode.trimmed().rightJustified(2, u'0') == code) return &state;
    return nullptr;
}

void GstinAndState::followGstin()
{
    const QString code = codeOf(m_party.gstNumber);
    // Forgets the code once fewer than two characters are left, so deleting and retyping "27" sets
    // its state again.
    if (code.size() < 2) m_lastAutoStateCode.clear();
    const bool isNewCode = !m_keepsStoredState && code != m_lastAutoStateCode;
    if (const StateListResult *state = isNewCode ? findStateByCode(code) : nullptr) {
        // Noted only when a state was found; an unknown code is tried again when the list changes.
        m_lastAutoStateCode = code;
        m_party.state = QString::number(state->id);
    }
    Q_EMIT changed();
}

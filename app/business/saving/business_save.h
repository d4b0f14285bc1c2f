#pragma once
#include "business/saving/business_values.h"
#include "core/provider.h"
#include <QCoroTask>
#include <QSet>

class BusinessSave;
inline constexpr Provider<BusinessSave> businessSave;

// As the server has it by now: a save sends more than the user has changed, and what is old would undo what
// another device has changed. Nothing: the user has been told why.
QCoro::Task<std::optional<MybusinessDatum>> readBusiness(int businessId);

// Registers a business, or changes one. It outlives the forms, for no call deletes a shop that was registered
// twice: neither by a form that was opened again meanwhile, nor after an answer that never came.
class BusinessSave : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool businessSaving READ businessSaving NOTIFY changed)
public:
    QUORVAN_PROVIDED(BusinessSave, businessSave)

    // True when the server has the values; the business list then follows. It tells the user how it ended,
    // shows no loader and closes no page. One at a time: meanwhile another is false at once.
    QCoro::Task<bool> BusinessAdd(BusinessValues values);
    bool businessSaving() const { return m_saving; }

    void reset(); // the session has ended: the next one does not wait for its save

Q_SIGNALS:
    void changed();

private:
    // Registrations that went out and got no answer.
    struct Unconfirmed {
        QStringList names;
        QSet<int> earlierBusinesses;
        qint64 settledFrom = 0; // by Clock
    };
    enum class Search { Found, NotThere, Unknown };

    BusinessSave() = default;
    void setSaving(bool saving);
    QCoro::Task<bool> registerNew(BusinessValues values);
    QCoro::Task<bool> isAnother() const;
    QCoro::Task<Search> searchUnconfirmed();
    bool isUnconfirmedListed() const;

    Unconfirmed m_unconfirmed;
    bool m_saving = false;
};

#pragma once
#include "core/provider.h"
#include <QCoroTask>
#include <QVariantMap>

class Defaulters;
inline constexpr Provider<Defaulters> defaulters;

// Who is known not to pay, by phone number, as far as the server has been asked.
class Defaulters : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    // The Mark of each number, for a binding: `Defaulters.defaulterStatus[phone] === Defaulters.Self`
    Q_PROPERTY(QVariantMap defaulterStatus MEMBER m_defaulterStatus NOTIFY changed)
public:
    QUORVAN_PROVIDED(Defaulters, defaulters)

    enum Mark { None, Market, Self }; // marked by nobody, only by others, by this account
    Q_ENUM(Mark)

    QCoro::Task<void> check_defaltor_status(QString phone); // a failure changes nothing and says nothing
    Mark mark(const QString &phone) const { return Mark(m_defaulterStatus.value(phone).toInt()); }

    void reset(); // the session has ended

Q_SIGNALS:
    void changed();

private:
    Defaulters() = default;

    QVariantMap m_defaulterStatus;
};

#pragma once
#include "server/record.h"
#include <QCoroTask>
#include <QObject>
#include <QVariant>
#include <QtQml/qqmlregistration.h>

struct StateListResult : Record<StateListResult> {
    int id = 0;
    QString stateName;
    std::optional<int> countryId;
    QString gstCode;
    QString countryName;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("state_name", stateName);
        json("country_id", countryId);
        json("gst_code", gstCode);
        json("country_name", countryName);
    }
};

// The states of India, for address forms.
class StateList : public QObject {
    Q_OBJECT
    QML_ANONYMOUS
    Q_PROPERTY(bool isStateListLoading READ isStateListLoading NOTIFY changed)
public:
    using QObject::QObject;

    QCoro::Task<bool> Statelistlist();
    Q_INVOKABLE void loadOnce(); // nothing to do once they are here

    const QList<StateListResult> &stateList() const { return m_states; }
    bool isStateListLoading() const { return m_isLoading; }

Q_SIGNALS:
    void changed();

private:
    QList<StateListResult> m_states;
    int m_isLoading = 0;
};

#pragma once
#include "server/lists/server_list.h"

struct StateListResult : Record<StateListResult> {
    Q_GADGET
    QML_VALUE_TYPE(stateListResult)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString stateName MEMBER stateName CONSTANT)
    Q_PROPERTY(QString gstCode MEMBER gstCode CONSTANT)
public:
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
    bool operator==(const StateListResult &) const = default;
};

// The states of India, for address forms.
class StateList : public QUORVAN_LIST(ServerList<StateListResult, &StateListResult::id>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    StateList();

    QCoro::Task<bool> Statelistlist() { return load(); }
};

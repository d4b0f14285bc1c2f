#pragma once
#include "business/settings/settings_list.h"

// One switch of the till.
struct PosSettingDatum : Record<PosSettingDatum> {
    Q_GADGET
    QML_VALUE_TYPE(posSettingDatum)
    Q_PROPERTY(int permissionId MEMBER permissionId CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString description MEMBER description CONSTANT)
    Q_PROPERTY(bool isOn READ isPermissionOn CONSTANT)
public:
    enum Status { On = 1, Off = 2 };

    int permissionId = 0;
    QString key;
    QString name;
    QString description;
    QJsonValue status; // null or an empty text: the default
    QJsonValue defaultStatus;

    bool isChosen() const { return !status.isNull() && status != QString(); }
    bool isPermissionOn() const { return (isChosen() ? status : defaultStatus) == QJsonValue(On); }
    void turn(bool on) { status = on ? On : Off; }

    void fields(Fields &json)
    {
        json.required("permission_id", permissionId);
        json("key", key);
        json("name", name);
        json("description", description);
        json("status", status);
        json("default_status", defaultStatus);
    }
    bool operator==(const PosSettingDatum &) const = default;
};

// How the till of the selected business behaves. Fetched right before something depends on it, for another
// device may have changed it; a sale fetches them when it begins:
//
//     co_await tillSettings->posSettings()->getpossetting();
//     if (tillSettings->posSettings()->isOn(PosSettings::PrintBill)) print();
//
// They are the whole shop's. What one device may do is a right: see PermissionProvider.
class PosSettings : public QUORVAN_LIST(SettingsList<PosSettingDatum, &PosSettingDatum::permissionId>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    enum Id {
        PrintKot = 1,     // after it was sent from a table
        PrintBill = 3,    // when it is saved
        SendBill = 4,     // to the party's chat
        AskForWalkIn = 5, // name and mobile number of a customer who is no party
        ShowTerms = 6,    // on bills and receipts
        RequestBill = 7,  // the waiter asks the counter for the bill, in place of settling it
        DeleteFromKitchen = 8,
        ShowGst = 9, // on printed bills; no total changes
    };
    Q_ENUM(Id)

    PosSettings();

    // A silent server is waited for 5 s at most: then those that are known will do, or the defaults. Whoever
    // needs the server's word, such as a receipt that prints by itself, waits for load().
    QCoro::Task<bool> getpossetting();
    // Saves a form's copy for the business that it was loaded for, behind the loader, and says how it ended.
    // True when the server has accepted it: only then it takes effect here.
    QCoro::Task<bool> pos_settingsupdate(int businessId, QList<PosSettingDatum> settings);

    // One that the server does not have, or that is not loaded, counts as its default.
    bool isOn(Id setting) const;
    // The same by its number, for one that has no name here. The caller says what its default is.
    Q_INVOKABLE bool isPermissionIdOn(int id, bool defaultValue = true) const;
};

#pragma once
#include <QString>

// An id as one part of a path or query, whatever characters it holds.
struct PathId {
    PathId(int id) : text(QString::number(id)) {}
    PathId(qint64 id) : text(QString::number(id)) {}
    PathId(const QString &id);

    QString text;
};

// The paths of calls that name something.
class ApiEndPoints {
public:
    static QString KitchenDisplayList(PathId business);
    static QString RestroTableList(PathId business);
    static QString posdashborad(PathId business);
    static QString Foodmenu_labels(PathId business);
    static QString Singlepermission(PathId device);
    static QString possetting(PathId business);
    static QString Kitchensettlebill(PathId session);
    static QString SettleBill(PathId order);
    static QString UPIList(PathId business);
    static QString DeleteUPI(PathId upi);
    static QString SetUPIDefault(PathId upi);
    static QString MenulablesUpdate(PathId label); // also to delete it
    static QString DeleteGuest(PathId guest);
    static QString DeleteTable(PathId table); // also to change it

    // The period is a ready piece of query.
    static QString sale_report(PathId business, PathId year, const QString &period);
    static QString purchase_report(PathId business, PathId year, const QString &period);
    static QString salereturn_report(PathId business, PathId year, const QString &period);
    static QString purchasereturn_report(PathId business, PathId year, const QString &period);
};

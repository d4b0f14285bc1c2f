#pragma once
#include "server/record.h"
#include <QStringList>

// An award of the business.
struct Award : Record<Award> {
    Q_GADGET
    Q_PROPERTY(int key MEMBER key)
    Q_PROPERTY(QString name MEMBER name)
    Q_PROPERTY(int month MEMBER month)
    Q_PROPERTY(int year MEMBER year)
    Q_PROPERTY(QStringList images MEMBER images)
public:
    int key = 0; // tells the cards of a page apart
    QString name;
    QString awardedBy;
    int month = 6;
    int year = 2004;
    QStringList images; // files

    void fields(Fields &json)
    {
        json("name", name);
        json("awardedBy", awardedBy);
        json("month", month);
        json("year", year);
        json("images", images);
    }
    bool operator==(const Award &) const = default;
};

#pragma once
#include "business/categories/category_records.h"
#include "business/mybusiness_datum.h"
#include "business/saving/business_contact.h"
#include "server/form_data.h"

// What is saved of a business. An empty text or list is not sent, and stays on the server as it is; the GST
// switch and the contact always go out.
struct BusinessValues {
    int id = 0; // of the business's record; 0: a new one
    bool gstRegistered = true;
    QString gstNo;
    QString gstPercentage;
    QString name;
    QString emails;
    QString address;
    QString contactDetails = BusinessContact().toContactDetails();
    QList<SubChild_CategoryModalDatum> categories;
    QString logoFile; // picked on this device
    bool logoRemoved = false;
    bool isFirst = false; // the account had none when its form was opened

    static BusinessValues unchanged(const MybusinessDatum &stored); // their save leaves it as it is
    // What is as it was `opened` becomes as it is `stored` by now.
    BusinessValues onTopOf(const BusinessValues &stored, const BusinessValues &opened) const;

    void removeBusinessLogo();

    FormData form() const;
    void applyTo(MybusinessDatum &record) const; // what the server does with form(), but for a new logo
};

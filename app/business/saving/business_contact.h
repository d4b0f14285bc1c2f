#pragma once
#include <QString>
#include <optional>

// How a business is reached. Its record carries this as the JSON text of a list.
struct BusinessContact {
    QString phone;
    bool isPrimary = true;
    bool receiveCalls = false;
    bool receiveNotifications = false;

    static std::optional<BusinessContact> firstOf(const QString &contactDetails); // none: unreadable or empty
    QString toContactDetails() const;

    // The same contacts, of which the first has this number.
    static QString withPhone(const QString &contactDetails, const QString &phone);
};

#include "business/saving/business_contact.h"
#include "core/formats/json_text.h"
#include "server/record.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

std::optional<BusinessContact> BusinessContact::firstOf(const QString &contactDetails)
{
    const QJsonValue first = QJsonDocument::fromJson(contactDetails.toUtf8())[0];
    if (!first.isObject()) return std::nullopt;
    const auto isOn = [&](QStringView key) { return first[key] == u"true"_s; };
    return BusinessContact{.phone = reading::value<QString>(first[u"phone"]),
                           .isPrimary = isOn(u"is_primary"),
                           .receiveCalls = isOn(u"receive_calls"),
                           .receiveNotifications = isOn(u"receive_notifications")};
}

// Written by hand, for QJsonObject would sort the keys.
QString BusinessContact::toContactDetails() const
{
    const auto word = [](bool isOn) { return isOn ? u"true"_s : u"false"_s; };
    const QString quotedPhone = jsonText(QJsonArray{phone}).sliced(1).chopped(1);
    return uR"([{"phone":%1,"is_primary":"%2","receive_calls":"%3","receive_notifications":"%4","label":"self"}])"_s
        .arg(quotedPhone, word(isPrimary), word(receiveCalls), word(receiveNotifications));
}

QString BusinessContact::withPhone(const QString &contactDetails, const QString &phone)
{
    if (!firstOf(contactDetails))
        return BusinessContact{.phone = phone, .isPrimary = contactDetails.isEmpty()}.toContactDetails();
    QJsonArray contacts = QJsonDocument::fromJson(contactDetails.toUtf8()).array();
    QJsonObject first = contacts[0].toObject();
    first[u"phone"] = phone;
    contacts[0] = first;
    return jsonText(contacts);
}

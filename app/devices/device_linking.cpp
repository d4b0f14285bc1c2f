/*
 * Takes the text that the scanner screen returns and sorts it by its beginning: a linking code is
 * sent over the live channel, other text is tried as a contact card in JSON, and an empty result
 * ends the scan without a word. succeeded() and failed() then show what the server says to a
 * linking code.
 */
#include "devices/device_linking.h"
#include "core/translation_service.h"
#include "devices/linked_device_list.h"
#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include "parties/contacts/local_db_provider.h"
#include "server/live/chat_user_list_provider.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

static void verify(const QString &link)
{
    const QString token = link.split(u"pellora://connect?qr="_s).last();
    liveChannel->initializeSocket();
    liveChannel->socket()->send(u"verify_qr"_s,
                                QJsonObject{{u"qrToken"_s, token}, {u"user_id"_s, liveChannel->userId()}});
    linkedDeviceList->getlinkeddevice();
}

// False: it is no card.
static bool addtoContact(const QJsonObject &card)
{
    const QJsonValue name = card[u"name"], mobile = card[u"mobile"];
    // Text that is not JSON arrives here as an empty object, whose missing keys are no strings, so
    // it is refused like an incomplete card.
    if (!name.isString() || !mobile.isString()) return false;
    addressBook->addContact(name.toString(), mobile.toString());
    return true;
}

// While Caps Lock is on, a hand scanner types small letters for capitals, and the other way round.
static QString withoutCapsLock(QString code)
{
    if (code.startsWith(u"PELLORA://CONNECT"))
        for (QChar &letter : code)
            letter = letter.isUpper() ? letter.toLower() : letter.toUpper();
    return code;
}

QCoro::Task<void> deviceLinking::scanQR()
{
    const QString code = withoutCapsLock((co_await rootNavigator->push(u"QRScannerScreen"_s)).toString());
    if (code.startsWith(u"pellora://connect"))
        verify(code);
    else if (!code.isEmpty() && !addtoContact(QJsonDocument::fromJson(code.toUtf8()).object()))
        utils::showWarning(qsTr("devicenotlinked"));
}

void deviceLinking::succeeded(const QJsonObject &payload)
{
    utils::showToast(reading::value<QString>(payload[u"msg"]));
    linkedDeviceList->getlinkeddevice(); // right after the scan it was too early for the new device
}

void deviceLinking::failed(const QJsonObject &payload)
{
    const QString words = reading::value<QString>(payload[u"msg"]).trimmed();
    // A message of blanks alone counts as none and gets the general words.
    utils::showWarning(words.isEmpty() ? qsTr("devicenotlinked") : words);
}

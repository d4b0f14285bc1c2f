#include "server/live/qr_sign_in.h"
#include "dialogs/messages.h"
#include "server/live/live_server.h"
#include "server/record.h"
#include "server/session.h"
#include <QSysInfo>

using namespace std::chrono_literals;
using namespace Qt::StringLiterals;

struct LinkedUser : Record<LinkedUser> {
    QString id;
    QString mobileNo;
    QString name = u""_s;
    QString about = u""_s;
    QString profilePhoto = u""_s;

    void fields(Fields &json)
    {
        json.required("id", id);
        json.required("mobile_no", mobileNo);
        json("name", name);
        json("about", about);
        json("profile_photo", profilePhoto);
    }
};

QrSignIn::QrSignIn(QObject *parent) : QObject(parent)
{
    m_second.setInterval(1s);
    connect(&m_second, &QTimer::timeout, this, [this] {
        if (--m_secondsLeft == 0) m_second.stop();
        Q_EMIT qrSecondsLeftChanged();
    });
}

void QrSignIn::initializeqrloginSocket()
{
    m_socket = std::make_unique<SocketIoClient>([] { return liveServer({}); });
    m_socket->on(u"qr_generated"_s,
                 [this](const QJsonValue &payload) { show(payload[u"qrImage"].toString()); });
    m_socket->on(u"login_success"_s, [this](const QJsonValue &payload) { signIn(payload.toObject()); });
    // A code is good for the connection that asked for it.
    connect(m_socket.get(), &SocketIoClient::connected, this, &QrSignIn::generateQR);
    m_socket->open();
}

void QrSignIn::generateQR()
{
    if (!m_socket || !m_socket->isConnected()) return;
    m_socket->send(u"generate_qr"_s,
                   QJsonObject{
                       {u"deviceinfo"_s, QJsonObject{{u"device_id"_s, QSysInfo::machineHostName()},
                                                     {u"model"_s, QSysInfo::prettyProductName()},
                                                     {u"os"_s, u"Windows"_s}}},
                       {u"product"_s, u"2"_s},
                       {u"app_type"_s, u"mobile"_s},
                       {u"appversion"_s, u"1.0"_s},
                       {u"deviceos"_s, u"Windows"_s},
                       {u"address"_s, u""_s},
                       {u"device_type"_s, u"2"_s},
                       {u"lat"_s, 0},
                       {u"lng"_s, 0},
                       {u"fcm"_s, u"not_fcm"_s},
                       {u"voip_token"_s, u"not_voip"_s},
                       {u"app"_s, u"2"_s},
                   });
}

void QrSignIn::leave()
{
    m_second.stop();
    m_socket.reset();
    m_image.clear();
    Q_EMIT qrImageChanged();
}

void QrSignIn::show(const QString &image)
{
    m_image = image;
    Q_EMIT qrImageChanged();
    startTimer();
}

void QrSignIn::startTimer()
{
    m_secondsLeft = 60;
    m_second.start();
    Q_EMIT qrSecondsLeftChanged();
}

void QrSignIn::signIn(const QJsonObject &payload)
{
    const LinkedUser user = LinkedUser::fromJson(payload[u"user"][0].toObject()).value_or(LinkedUser());
    const bool isSignedIn = Session::begin({
        .token = payload[u"session_token"].toString(),
        .userId = user.id,
        .mobile = user.mobileNo,
        .deviceId = reading::value<QString>(payload[u"device_id"]),
        .username = user.name,
        .userImage = user.profilePhoto,
        .about = user.about,
        .isLinkedDevice = true,
    });
    if (!isSignedIn) {
        utils::showWarning(u"Signing in failed"_s);
        return generateQR();
    }
    leave();
    Q_EMIT signedIn();
}

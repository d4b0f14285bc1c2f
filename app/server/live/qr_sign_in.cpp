#include "server/live/qr_sign_in.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "server/record.h"
#include "server/session.h"
#include "server/urls.h"
#include <QPointer>
#include <QSysInfo>

struct LinkedUser : Record<LinkedUser> {
    QString id;
    QString mobileNo;
    QString name;
    QString about;
    QString profilePhoto;

    void fields(Fields &json)
    {
        json.required("id", id);
        json.required("mobile_no", mobileNo);
        json("name", name);
        json("about", about);
        json("profile_photo", profilePhoto);
    }
};

QrSignIn::QrSignIn(QObject *parent) : QObject(parent), m_validity(this)
{
    connect(&m_validity, &Countdown::changed, this, &QrSignIn::qrSecondsLeftChanged);
}

void QrSignIn::initializeqrloginSocket()
{
    m_socket = std::make_unique<SocketIoClient>([this] { return findServer(); });
    m_socket->on("qr_generated", [this](const QJsonValue &payload) { show(payload["qrImage"].toString()); });
    m_socket->on("login_success", [this](const QJsonValue &payload) { signIn(payload.toObject()); });
    // A code is good for the connection that asked for it.
    connect(m_socket.get(), &SocketIoClient::connected, this, &QrSignIn::greet);
    connect(m_socket.get(), &SocketIoClient::disconnected, this, &QrSignIn::forgetCode);
    m_attempts = 0;
    locate();
    m_socket->open();
}

// Once for the screen, while it connects: a new code must not wait for the position again.
QCoro::Task<void> QrSignIn::locate()
{
    Geolocation *service = platformServices().geolocation.get();
    if (!service || std::exchange(m_isLocating, true)) co_return;
    const QPointer self = this;
    const Geolocation::Outcome outcome =
        co_await service->currentPosition(Geolocation::Low, std::chrono::seconds(10));
    if (!self) co_return;
    m_isLocating = false;
    const auto *found = std::get_if<Geolocation::Position>(&outcome);
    m_position = found ? std::optional(*found) : std::nullopt;
    generateQR();
}

SocketIoClient::Destination QrSignIn::findServer()
{
    ++m_attempts;
    Q_EMIT serverMissingChanged();
    return {Urls::baseurl(), {{"token", ""}}};
}

void QrSignIn::greet()
{
    m_attempts = 0;
    Q_EMIT serverMissingChanged();
    generateQR();
}

static QString inFull(double degrees)
{
    return QString::number(degrees, 'f', QLocale::FloatingPointShortest);
}

void QrSignIn::generateQR()
{
    if (!m_socket || !m_socket->isConnected() || m_isLocating) return;
    const auto [latitude, longitude] = m_position.value_or(Geolocation::Position());
    const QString address = m_position ? inFull(latitude) + ", " + inFull(longitude) : QString();
    const QJsonObject computer{{"device_id", QSysInfo::machineHostName()},
                               {"model", QSysInfo::prettyProductName()},
                               {"os", "Windows"}};
    m_socket->send("generate_qr", QJsonObject{{"deviceinfo", computer},
                                              {"product", "2"},
                                              {"app_type", "mobile"},
                                              {"appversion", "1.0"},
                                              {"deviceos", "Windows"},
                                              {"address", address},
                                              {"device_type", "2"},
                                              {"lat", latitude},
                                              {"lng", longitude},
                                              {"fcm", "not_fcm"},
                                              {"voip_token", "not_voip"},
                                              {"app", "2"}});
}

void QrSignIn::leave()
{
    m_socket.reset();
    forgetCode();
}

void QrSignIn::forgetCode()
{
    m_validity.stop();
    m_image.clear();
    Q_EMIT qrImageChanged();
}

void QrSignIn::show(const QString &image)
{
    m_image = image;
    m_validity.start(60);
    Q_EMIT qrImageChanged();
}

void QrSignIn::signIn(const QJsonObject &payload)
{
    const LinkedUser user = LinkedUser::fromJson(payload["user"][0].toObject()).value_or(LinkedUser());
    const bool isSignedIn = Session::begin({
        .token = payload["session_token"].toString(),
        .userId = user.id,
        .mobile = user.mobileNo,
        .deviceId = reading::value<QString>(payload["device_id"]),
        .username = user.name,
        .userImage = user.profilePhoto,
        .about = user.about,
        .isLinkedDevice = true,
    });
    if (isSignedIn) return leave();
    utils::showToast(qsTr("wentwrong"));
    generateQR();
}

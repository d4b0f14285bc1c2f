#pragma once
#include "core/countdown.h"
#include "platform/geolocation.h"
#include "server/live/socket_io_client.h"
#include <QtQml/qqmlregistration.h>

// Signs this device in as one more device of its owner, who reads the code shown here with a signed-in phone.
// It has a live connection of its own, for as long as the screen with the code is open.
class QrSignIn : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("LiveChannel has it.")
    Q_PROPERTY(QString qrImage READ qrImage NOTIFY qrImageChanged) // a picture in Base64; empty: none yet
    Q_PROPERTY(int qrSecondsLeft READ qrSecondsLeft NOTIFY qrSecondsLeftChanged)
    Q_PROPERTY(bool qrExpired READ qrExpired NOTIFY qrSecondsLeftChanged)
    Q_PROPERTY(bool serverMissing READ serverMissing NOTIFY serverMissingChanged) // it was tried, in vain
public:
    explicit QrSignIn(QObject *parent = nullptr);

    Q_INVOKABLE void initializeqrloginSocket(); // when the screen opens
    Q_INVOKABLE void generateQR();              // a new code in place of the one shown
    Q_INVOKABLE void leave();                   // when the screen closes; nobody can be signed in after that

    QString qrImage() const { return m_image; }
    int qrSecondsLeft() const { return m_validity.secondsLeft(); }
    bool qrExpired() const { return !m_image.isEmpty() && qrSecondsLeft() == 0; }
    bool serverMissing() const { return m_attempts > 1; }

Q_SIGNALS:
    void qrImageChanged();
    void qrSecondsLeftChanged();
    void serverMissingChanged();

private:
    SocketIoClient::Destination findServer();
    QCoro::Task<void> locate();
    void greet();
    void forgetCode();
    void show(const QString &image);
    void signIn(const QJsonObject &payload);

    std::unique_ptr<SocketIoClient> m_socket;
    int m_attempts = 0; // to connect, since the last connection
    bool m_isLocating = false;
    std::optional<Geolocation::Position> m_position;
    QString m_image;
    Countdown m_validity;
};

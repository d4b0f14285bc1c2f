#pragma once
#include <QJsonObject>
#include <QString>
#include <functional>

// Who is signed in on this device, from sign-in to whatever way out.
class Session {
public:
    struct SignIn {
        QString token;
        QString userId;
        QString mobile;
        QString deviceId;
        QString username;
        QString userImage;
        QString about;
        QString referralCode;
        bool isLinkedDevice = false; // signed in by its owner's QR code

        static SignIn
        fromJson(const QJsonObject &account); // as the server tells it after the one-time password
    };

    // A sign-in counts only with a token and a user id: then all of it is stored, else nothing and false.
    // It removes what another account has left, never what belongs to the device.
    static bool begin(const SignIn &account);

    // The one way out. The user's own logout leaves nothing on this device. What ends without his doing has a
    // reason, the key of a text that the sign-in page shows, and takes the token alone: begin() removes the
    // rest if somebody else signs in next.
    static void end(const QString &reason = {});
    // Another device has logged this one out: what belongs to the device stays, and nothing of the account.
    static void endFromElsewhere();
    static QString reasonOfEnd();

    // Whatever holds data of the signed-in account says in its setup.cpp how it is emptied.
    static void onEnd(std::function<void()> empty);
    // The same for what lies on the disk beside the preferences.
    static void onRemoval(std::function<void()> remove);

    // Opens the first page of a session.
    static void onBegin(std::function<void()> arrive);

    // What is begun when the main screen has opened, with the account's businesses and rights at hand: after
    // each sign-in, and at the start when somebody is still signed in.
    static void onReady(std::function<void()> goOn);
    static void ready();

    // The server has answered a call as if nobody were signed in. It may mean that call alone, so somebody
    // has to ask it.
    static void doubt();
    static void onDoubt(std::function<void()> ask);

    static bool isOpen();

    // Grows with each end. A reply to a request of an earlier session is dropped.
    static int number();
};

inline void endSession(const QString &reason = {})
{
    Session::end(reason);
}

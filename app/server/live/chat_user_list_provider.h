#pragma once
#include "core/provider.h"
#include "server/live/chat_records.h"
#include "server/live/qr_sign_in.h"
#include "server/live/socket_io_client.h"
#include "server/live/theme_model.h"
#include "server/record.h"

class ChatUserListProvider;
inline constexpr Provider<ChatUserListProvider> liveChannel;

// A user found by phone number.
struct ChatUser : Record<ChatUser> {
    QString name;
    QString address;
    QString mobileNo;

    void fields(Fields &json)
    {
        json("name", name);
        json("address", address);
        json("mobileNo", mobileNo);
    }
};

// The signed-in user's live channel. It comes back by itself for as long as somebody is signed in.
class ChatUserListProvider : public QObject {
    Q_OBJECT
    QML_NAMED_ELEMENT(LiveChannel)
    QML_SINGLETON
    Q_PROPERTY(QString userId READ userId NOTIFY changed)
    Q_PROPERTY(QString deviceId READ deviceId NOTIFY changed)
    Q_PROPERTY(QString referralCode READ referralCode NOTIFY changed)
    Q_PROPERTY(bool isConnected READ isConnected NOTIFY changed)
    Q_PROPERTY(QrSignIn *qrSignIn READ qrSignIn CONSTANT)
public:
    QUORVAN_PROVIDED(ChatUserListProvider, liveChannel)

    // After each sign-in, and at the start when somebody is still signed in.
    Q_INVOKABLE void initializeSocket();
    // Asks the server whether it still knows the session, once for all who doubt it meanwhile.
    QCoro::Task<void> settleDoubt();
    void logOut();             // as another device wants it
    static bool isLoggedOut(); // and the session has not ended yet, be it for the end of the program
    SocketIoClient *socket() { return &m_socket; }
    bool isConnected() const { return m_socket.isConnected(); }

    QString userId() const;
    QString deviceId() const;
    QString referralCode() const;

    enum class Check { Modal, Quiet }; // Quiet: beside the user's work, without a loader or a word of failure
    QCoro::Task<std::optional<ChatUser>> checkUserExist(QString mobile, Check check = Check::Modal);

    QrSignIn *qrSignIn() { return &m_qrSignIn; }

    const ThemeModel &themeModel() const { return m_themeModel; } // the latest branding
    void themeupdate(const QJsonObject &payload);

    QList<MyChatListModel> chatRooms;
    QList<UserStoryModel> stories;

Q_SIGNALS:
    void changed();
    // Events arrive from now on, on the first connection and on each later one. What was told before is
    // lost: whoever lives on events reads its state anew.
    void joined();

private:
    ChatUserListProvider();
    QCoro::Task<bool> introduce();
    QCoro::Task<QJsonValue> checkLogin();
    QCoro::Task<void> endForgottenSession();
    QCoro::Task<void> fetchReferralCode();

    SocketIoClient m_socket;
    bool m_isInDoubt = false;
    int m_forgotten = -1; // the session that the server knows no more, and the user is being told
    QrSignIn m_qrSignIn;
    ThemeModel m_themeModel = ThemeModel::beforeAnyPush();
};

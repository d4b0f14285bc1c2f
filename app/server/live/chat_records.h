#pragma once
#include "server/record.h"
#include <QDateTime>

// A chat room.
struct MyChatListModel : Record<MyChatListModel> {
    std::optional<QString> roomCode, roomType, groupName, logo, createdBy, createdAt, admins;
    std::optional<QString> lastMessage, lastMessageType, lastMessageUserId;
    std::optional<QDateTime> lastMessageTime;
    std::optional<int> unreadCount;
    QList<QJsonValue> members;

    void fields(Fields &json)
    {
        json("Chatroomcode", roomCode);
        json("roomtype", roomType);
        json("gname", groupName);
        json("logo", logo);
        json("createdby", createdBy);
        json("createdAt", createdAt);
        json("admins", admins);
        json("lastMessage", lastMessage);
        json("lastmessageType", lastMessageType);
        json("lastmessageUserId", lastMessageUserId);
        json("lastMessageTime", lastMessageTime);
        json("unreadcount", unreadCount);
        json("members", members);
    }
};

namespace Const {
inline const MyChatListModel selectedChatListModal{}; // no room can be selected on a till
}

// A status that somebody has posted, or deleted.
struct UserStoryModel : Record<UserStoryModel> {
    QString id;

    void fields(Fields &json) { json.required("qeltms_id", id); }
};

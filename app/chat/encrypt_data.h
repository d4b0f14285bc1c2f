#pragma once
#include <QString>

// Messages to a chat room are encrypted with a key that everybody who knows its code can derive.
class KeyGenerator {
public:
    static QString generateKeyFromRoomCode(const QString &roomCode); // 32 characters
};

class EncryptData {
public:
    // AES-256, in Base64. Throws std::invalid_argument for a key that has not 32 bytes.
    static QString encryptAES(const QString &key, const QString &text);
};

#include "chat/encrypt_data.h"
#include <QCryptographicHash>
#include <QLibrary>
#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

// OpenSSL is loaded for the first message. Linked, it would make every start of the program longer.
static QFunctionPointer loaded(const char *function)
{
    static QLibrary openSsl(QStringLiteral(OPENSSL_LIBRARY), OPENSSL_SHLIB_VERSION);
    const QFunctionPointer found = openSsl.resolve(function);
    if (!found) throw std::runtime_error("OpenSSL is not available");
    return found;
}
#define LOADED(function) reinterpret_cast<decltype(&function)>(loaded(#function))

QString KeyGenerator::generateKeyFromRoomCode(const QString &roomCode)
{
    const QByteArray digest = QCryptographicHash::hash(roomCode.toUtf8(), QCryptographicHash::Sha256);
    return QString::fromLatin1(digest.toHex().left(32));
}

// Every block for itself, without an initialisation vector: that is how the rooms' other members read it.
QString EncryptData::encryptAES(const QString &key, const QString &text)
{
    const QByteArray secret = key.toUtf8(), plain = text.toUtf8();
    if (secret.size() != 32) throw std::invalid_argument("Key length must be 32 bytes for AES-256");

    const auto bytes = [](const QByteArray &array) {
        return reinterpret_cast<const unsigned char *>(array.data());
    };
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(LOADED(EVP_CIPHER_CTX_new)(),
                                                                                 LOADED(EVP_CIPHER_CTX_free));
    QByteArray encrypted(plain.size() + 16, Qt::Uninitialized);
    auto *out = reinterpret_cast<unsigned char *>(encrypted.data());
    int whole = 0, rest = 0;
    const bool done = LOADED(EVP_EncryptInit_ex)(cipher.get(), LOADED(EVP_aes_256_ecb)(), nullptr,
                                                 bytes(secret), nullptr) &&
                      LOADED(EVP_EncryptUpdate)(cipher.get(), out, &whole, bytes(plain), int(plain.size())) &&
                      LOADED(EVP_EncryptFinal_ex)(cipher.get(), out + whole, &rest);
    if (!done) throw std::runtime_error("AES-256 is not available");
    encrypted.truncate(whole + rest);
    return QString::fromLatin1(encrypted.toBase64());
}

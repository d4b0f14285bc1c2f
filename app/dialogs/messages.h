#pragma once
#include "core/provider.h"
#include <QObject>

class Messages;
inline constexpr Provider<Messages> messages;

// Short results for the user, said from anywhere. The window's message layer shows them.
class Messages : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(Messages, messages)
    enum Kind { Plain, Warning, Success };
    Q_ENUM(Kind)

    explicit Messages(QObject *parent = nullptr) : QObject(parent) {}

Q_SIGNALS:
    void toast(const QString &text, Messages::Kind kind);
    void snackBar(const QString &text, const QString &colour); // colour: a hex text, or empty for the usual one
};

namespace utils {
void showWarning(const QString &text);
void showsuccess(const QString &text);
void showToast(const QString &text);
void showSnackBar(const QString &text, const QString &colour = {});
void handleApiError(const QString &text);
}

#pragma once
#include "core/provider.h"
#include <QObject>

class SnackBar {
    Q_GADGET
    QML_VALUE_TYPE(snackBar)
    Q_PROPERTY(QString text MEMBER text CONSTANT)
    Q_PROPERTY(QString colour MEMBER colour CONSTANT)
    Q_PROPERTY(int duration MEMBER duration CONSTANT)
public:
    QString text;
    QString colour;   // a hex text, or empty for the usual one
    int duration = 0; // in ms; 0: nothing to show
};

class Messages;
inline constexpr Provider<Messages> messages;

// Short results for the user, said from anywhere and never waited for. Toasts appear at once, each for
// itself. Snack bars take turns at the bottom of the window: the view tells when the one it shows has had its
// time.
class Messages : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(SnackBar snackBar READ snackBar NOTIFY snackBarChanged)
public:
    QUORVAN_PROVIDED(Messages, messages)
    enum Kind { Plain, Warning, Success };
    Q_ENUM(Kind)

    // It replaces the last one about the same, if that is named.
    Q_INVOKABLE void showWarning(const QString &text, const QString &about = {})
    {
        say(text, Warning, about);
    }
    Q_INVOKABLE void showsuccess(const QString &text) { say(text, Success); }
    Q_INVOKABLE void showToast(const QString &text) { say(text, Plain); }

    // After those that wait.
    Q_INVOKABLE void showSnackBar(const QString &text, const QString &colour = {}, int duration = 3000);
    Q_INVOKABLE void replaceSnackBar(const QString &text); // in place of the one shown

    SnackBar snackBar() const { return m_snackBars.value(0); }
    Q_INVOKABLE void nextSnackBar();

Q_SIGNALS:
    void toast(const QString &text, Messages::Kind kind, const QString &about);
    void snackBarChanged();

private:
    Messages() = default;
    void say(const QString &text, Kind kind, const QString &about = {});

    QList<SnackBar> m_snackBars; // the first one is shown
};

namespace utils {
void showWarning(const QString &text, const QString &about = {});
void showsuccess(const QString &text);
void showToast(const QString &text);
void showSnackBar(const QString &text, const QString &colour = {}); // waits for its turn
void handleApiError(const QString &text);
} // namespace utils

namespace Util {
void showSnackBar(
    const QString &text); // at once, in place of the one shown: the answer to what was just done
}

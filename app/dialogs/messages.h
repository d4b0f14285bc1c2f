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
// itself. At the bottom of the window stands one snack bar, the newest: who has to be told has no time to
// wait for what was said before. What must not be missed stands in `troubles`.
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

    Q_INVOKABLE void replaceSnackBar(const QString &text, const QString &colour = {}, int duration = 4000);
    // After the one shown, and those that wait. For callers outside.
    Q_INVOKABLE void showSnackBar(const QString &text, const QString &colour = {}, int duration = 3000);

    SnackBar snackBar() const { return m_snackBars.value(0); }
    Q_INVOKABLE void nextSnackBar(); // the one shown has had its time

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
void showSnackBar(const QString &text, const QString &colour = {}); // for callers outside: waits for its turn
void handleApiError(const QString &text);
} // namespace utils

namespace Util {
void showSnackBar(const QString &text, const QString &colour = {}); // at once, in place of the one shown
}

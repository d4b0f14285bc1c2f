#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// The user's points, and the ways to pass on the code that earns more.
class ShareandInviteState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString balance READ balance NOTIFY changed) // "1,250"
    Q_PROPERTY(int reward READ reward NOTIFY changed)       // for one friend
public:
    explicit ShareandInviteState(QObject *parent = nullptr);

    static QString balance();
    static int reward();
    Q_INVOKABLE static void copyReferralCode();
    Q_INVOKABLE static void share();

Q_SIGNALS:
    void changed();
};

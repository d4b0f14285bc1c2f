#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// The page of the user's account, which the main screen holds once at most.
class AccountPage : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE static void open();
};

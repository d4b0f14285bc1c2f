#pragma once
#include "account/device_info.h"
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Which entries the settings offer on this device, and what has to be there for their pages.
class SettingScreenState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isStaffDevice READ isStaffDevice CONSTANT)
    Q_PROPERTY(bool isOperator READ isOperator CONSTANT) // one of those who run the server
    Q_PROPERTY(QString programVersion READ programVersion CONSTANT)
public:
    explicit SettingScreenState(QObject *parent = nullptr);

    static bool isStaffDevice();
    static bool isOperator();
    QString programVersion() const;
    Q_INVOKABLE static void deleteAccount();

private:
    const PackageInfo m_packageInfo = DeviceInfo::loadInfo();
};

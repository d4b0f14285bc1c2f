#pragma once
#include <QCoroTask>
#include <QObject>
#include <QtQml/qqmlregistration.h>

// This computer's Bluetooth, as far as the settings speak of it. They look again when the user comes back
// from another window, where it may have been turned on.
class BluetoothAdapter : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isThere MEMBER m_isThere NOTIFY changed)
    Q_PROPERTY(bool isOn MEMBER m_isOn NOTIFY changed)
public:
    explicit BluetoothAdapter(QObject *parent = nullptr);

Q_SIGNALS:
    void changed();

private:
    QCoro::Task<void> look();

    bool m_isThere = false;
    bool m_isOn = false;
};

#pragma once
#include "devices/linked_device_list.h"

// The filter while it is edited. The list hears of it only by apply() or reset().
class LinkedFiltterState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QList<int> selectedOs READ selectedOs NOTIFY changed)
    Q_PROPERTY(int activeSince READ activeSince WRITE setActiveSince NOTIFY changed)
public:
    enum System { All, Android, Ios, Windows, MacOs };

    using QObject::QObject;

    QList<int> selectedOs() const { return m_filter.selectedOsCodes; }
    Q_INVOKABLE void toggleOs(int code);
    int activeSince() const { return m_filter.activeSince; }
    void setActiveSince(int choice);
    QString getDeviceOsForApi() const;

    Q_INVOKABLE void apply();
    Q_INVOKABLE void reset();

Q_SIGNALS:
    void changed();

private:
    DeviceFilter m_filter = linkedDeviceList->filter();
};

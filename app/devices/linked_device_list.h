#pragma once
#include "core/provider.h"
#include "devices/linked_device_datum.h"
#include "server/lists/server_list.h"

class LinkedDeviceList;
inline constexpr Provider<LinkedDeviceList> linkedDeviceList;

// What the filter sheet has chosen.
struct DeviceFilter {
    QList<int> selectedOsCodes{0}; // in the order of their choice; 0: all
    int activeSince = 0;           // only remembered: the server can't be asked for it
};

// The staff devices of the account.
class LinkedDeviceList : public QUORVAN_LIST(ServerList<LinkedDeviceDatum, &LinkedDeviceDatum::id>) {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(LinkedDeviceList, linkedDeviceList)

    enum Time { SwipeBusyTime = 2000 }; // in ms, from the swipe that confirms a log-out to its request
    Q_ENUM(Time)

    QCoro::Task<bool> getlinkeddevice(const QString &deviceos = {}); // "windows,android"; none: all
    QCoro::Task<bool> link_log_out(QList<int> ids);                  // tells the user why not

    const DeviceFilter &filter() const { return m_filter; }
    void applyFilter(const DeviceFilter &filter) { m_filter = filter; }
    void resetFilter() { m_filter = {}; }

    void reset(); // the session has ended

private:
    LinkedDeviceList();
    ListSource source() const;
    bool keeps(const LinkedDeviceDatum &device) const override;

    DeviceFilter m_filter;
    QString m_deviceos; // of the newest load
};

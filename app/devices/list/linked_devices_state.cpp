/*
 * Keeps the marks on the device list and starts what the page's buttons ask for, while the rows
 * themselves stay in linkedDeviceList. Marks are device ids, read through selectedIds(), which
 * passes over those without a row. A single log-out follows a confirming sheet; that of the marked
 * devices follows a pause, during which isLoggingOut() is already true.
 */
#include "devices/list/linked_devices_state.h"
#include "core/clock.h"
#include "devices/device_linking.h"
#include "devices/linked_device_list.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "server/session.h"
#include <QPointer>

using namespace Qt::StringLiterals;

// Works on copies of the id and the title and uses no member, so it can finish after the page is
// gone. An empty result of the sheet counts as no.
static QCoro::Task<void> logOutIfConfirmed(int deviceId, QString title)
{
    if ((co_await dialogs::childbottomsheet(u"LogOutDeviceSheet"_s, {{u"deviceName"_s, title}})).toBool())
        co_await linkedDeviceList->link_log_out({deviceId});
}

LinkedDevicesState::LinkedDevicesState(QObject *parent) : QObject(parent)
{
    LinkedDeviceList *list = &appContainer.read(linkedDeviceList);
    connect(list->model(), &RowListModel::countChanged, this, &LinkedDevicesState::changed);
    connect(list, &ListLoader::answered, this, [this] {
        // A failed load keeps the marks; a successful one drops them but leaves the selection mode
        // as it is.
        if (linkedDeviceList->lastFailed()) return;
        m_marked.clear();
        Q_EMIT changed();
    });
}

void LinkedDevicesState::refresh()
{
    linkedDeviceList->getlinkeddevice();
}

void LinkedDevicesState::scanQR()
{
    deviceLinking::scanQR();
}

void LinkedDevicesState::openPermissions(int deviceId)
{
    if (const LinkedDeviceDatum *device = linkedDeviceList->find(deviceId))
        panelNavProvider->push(u"PermissionPage"_s, {{u"device"_s, QVariant::fromValue(*device)}});
}

void LinkedDevicesState::askToLogOut(int deviceId)
{
    if (const LinkedDeviceDatum *device = linkedDeviceList->find(deviceId))
        logOutIfConfirmed(deviceId, device->title());
}

void LinkedDevicesState::setSelectionMode(bool on)
{
    m_selectionMode = on;
    if (!on) m_marked.clear();
    Q_EMIT changed();
}

QList<int> LinkedDevicesState::selectedIds() const
{
    QList<int> ids;
    // Going through the rows and not through the set gives the list's order, and leaves out marks
    // whose device has gone.
    for (const LinkedDeviceDatum &device : linkedDeviceList->rows())
        if (m_marked.contains(device.id)) ids += device.id;
    return ids;
}

Qt::CheckState LinkedDevicesState::getMasterCheckboxState() const
{
    const qsizetype marked = selectedIds().size();
    // Zero is tested first, so an empty list is unchecked although 0 equals its count. Of three
    // rows, one or two marks give the partial state and three the full one.
    return !marked ? Qt::Unchecked : marked == linkedDeviceList->count() ? Qt::Checked : Qt::PartiallyChecked;
}

void LinkedDevicesState::toggleMark(int deviceId)
{
    // remove() tells whether the mark was there. The first mark switches the selection mode on,
    // and taking the last one away switches it off.
    if (!m_marked.remove(deviceId)) m_marked += deviceId;
    setSelectionMode(!selectedIds().isEmpty());
}

void LinkedDevicesState::toggleAll()
{
    // Has to be asked before the loop, which marks everything. If all were marked already, the
    // loop adds nothing and setSelectionMode(false) clears them.
    const bool marksAll = getMasterCheckboxState() != Qt::Checked;
    for (const LinkedDeviceDatum &device : linkedDeviceList->rows())
        m_marked += device.id;
    setSelectionMode(marksAll);
}

void LinkedDevicesState::logOutMarked()
{
    // The flag stays set through the pause and the request, so a second swipe in that time starts
    // nothing.
    if (!m_isLoggingOut && !selectedIds().isEmpty()) logOutAfterPause(selectedIds());
}

// Who has swiped counts on it, so it goes on without the page; but not into another session.
QCoro::Task<void> LinkedDevicesState::logOutAfterPause(QList<int> ids)
{
    // The page may be destroyed during either wait, so up to the check of self only locals and the
    // copied ids are used.
    const QPointer self = this;
    const int session = Session::number();
    m_isLoggingOut = true;
    Q_EMIT changed();

    const Answer pause;
    Clock::after(LinkedDeviceList::SwipeBusyTime, [pause] { pause.give(); });
    co_await pause;
    // The number was taken before the 2000 ms pause; if it differs now, no request is sent, but
    // the busy flag is still taken back.
    if (session == Session::number()) co_await linkedDeviceList->link_log_out(ids);
    if (!self) co_return;
    m_isLoggingOut = false;
    Q_EMIT changed();
}

/*
 * Loads the linked devices, narrowed by system if asked, and logs chosen ones out.
 * getlinkeddevice() has to store the systems before it calls load(), because source() builds the
 * request's path from that member. A log-out takes its rows away as soon as it is confirmed and
 * then reads the list again.
 */
#include "devices/linked_device_list.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "server/api.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

LinkedDeviceList::LinkedDeviceList() : ServerList([this] { return source(); })
{
    connect(this, &ListLoader::answered, [this](const Reply &reply) {
        if (lastFailed() && count()) utils::showToast(reply.message()); // an empty view has the words itself
    });
}

// A key without a value goes out bare.
ListSource LinkedDeviceList::source() const
{
    const QString systems = m_deviceos.isEmpty() ? QString() : u'=' + PathId(m_deviceos).text;
    return {.label = u"linkeddevice Api"_s,
            .path = u"common/link_device?app&deviceos"_s + systems,
            .flag = "success"};
}

bool LinkedDeviceList::keeps(const LinkedDeviceDatum &device) const
{
    // Drops that one type alone, so a device whose type is missing, and therefore 0, stays in the
    // list.
    return device.deviceType != LinkedDeviceDatum::SignedInByOtp;
}

QCoro::Task<bool> LinkedDeviceList::getlinkeddevice(const QString &deviceos)
{
    // From "ios" to "windows", or from no systems to "ios", the rows are cleared before the load.
    // A call without systems keeps them until the answer, and so does a reload for the same
    // systems.
    const bool narrowsAnew = !deviceos.isEmpty() && deviceos != m_deviceos;
    m_deviceos = deviceos;
    if (narrowsAnew) clear(); // the old rows would pass for the answer
    return load();
}

QCoro::Task<bool> LinkedDeviceList::link_log_out(QList<int> ids)
{
    QStringList numbers;
    for (const int id : std::as_const(ids))
        numbers += QString::number(id);
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::formdatarequest(
        u"link_log_out Api"_s, HttpMethod::post, u"common/link_log_out"_s, {{u"id"_s, numbers.join(u',')}});
    const bool isConfirmed = reply.succeeded("success");
    if (isConfirmed)
        model()->removeIf([&](const LinkedDeviceDatum &device) { return ids.contains(device.id); });
    else
        utils::showWarning(reply.failure());
    // An uncertain or missing answer can hide a log-out that did take place, so the list is read
    // again then too. Nothing waits for this load, and as it names no systems it also lifts the
    // narrowing.
    if (isConfirmed || reply.outcome() == Reply::Uncertain || reply.outcome() == Reply::NoAnswer)
        getlinkeddevice();
    co_return isConfirmed;
}

void LinkedDeviceList::reset()
{
    // The filter and the systems of the last load are kept apart, so both must go, or the next
    // session would begin narrowed.
    resetFilter();
    m_deviceos.clear();
    clear();
}

#include "devices/device_linking.h"
#include "devices/linked_device_list.h"
#include "server/live/live_events.h"
#include "server/session.h"

void setUpDevices()
{
    LiveEvents::on("verify_success", deviceLinking::succeeded);
    LiveEvents::on("qr_error", deviceLinking::failed);
    Session::onEnd([] { linkedDeviceList->reset(); });
}

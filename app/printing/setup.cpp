#include "printing/jobs/bluetooth.h"
#include "printing/jobs/print_queue.h"

void setUpPrinting()
{
    Session::onEnd(printQueue::dropAll);
    Session::onEnd([] { bluetooth::disconnectFrom(bluetooth::linkedMac()); });
}

#include "printing/bill/outcome_words.h"
#include "core/translation_service.h"

using enum PrintJob::Outcome;

QString outcomeWords::ofBill(const PrintJob &job)
{
    if (job.outcome == HandedOver) return qsTr("billsenttoprinter");
    if (job.outcome == BrokeOff) return qsTr("printerbrokeoff");
    if (job.outcome == NoAddress && job.printer.type != printerType::usb) return qsTr("billneedsprinter");
    if (job.outcome == NotShown) return qsTr("notprintedyet");
    if (job.printer.type == printerType::regular) return qsTr("billnotprinted");
    if (job.printer.type == printerType::usb) {
        if (job.outcome == NotBuilt) return qsTr("usbreceiptnotbuilt");
        return job.outcome == NotInstalled ? qsTr("usbprinternotfound") : qsTr("usbprintfailed");
    }
    if (job.outcome == NotBuilt) return qsTr("receiptnotbuilt");
    if (job.printer.type == printerType::wifi) return qsTr("printernotreachable", {{"ip", job.printer.ip}});
    if (job.outcome == NotConnected) return qsTr("printerdidnotconnect");
    return job.outcome == BluetoothOff ? qsTr("turnonbluetoothandretry") : qsTr("printerdatanotsent");
}

QString outcomeWords::ofFailure(const PrintJob &job)
{
    const SavedPrinter &printer = job.printer;
    if (job.outcome == NotBuilt) return qsTr("receiptnotbuilt");
    if (printer.type == printerType::wifi) {
        if (job.outcome == NoAddress) return qsTr("printeripnotset");
        const QString why = job.outcome == BrokeOff ? qsTr("printerbrokeoff") : qsTr("printersilent");
        return qsTr("counterunreached", {{"ip", printer.ip}, {"why", why}});
    }
    if (job.outcome == BrokeOff) return qsTr("printerbrokeoff");
    if (printer.type == printerType::usb)
        return job.outcome == NoAddress && !printer.vendorId ? qsTr("usbdetailsmissing")
                                                             : qsTr("usbnotprinted");
    if (job.outcome == NoAddress) return qsTr("printermacnotset");
    if (job.outcome == BluetoothOff) return qsTr("bluetoothisoff");
    return job.outcome == NotConnected ? qsTr("printerdidnotconnect") : qsTr("printerdatanotsent");
}

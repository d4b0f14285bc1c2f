#include "shell/tests/looks.h"
#include "testing/fake_network_printer.h"
#include "testing/fake_printing.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// What a device without a printer asks when a bill or a kitchen ticket is to be printed.
class LooksOfPrintingTest : public QObject {
    Q_OBJECT
    Looks m_looks;
    const TestNetwork m_network;

private Q_SLOTS:
    void initTestCase()
    {
        fakeSpooler().printers = {u"POS-80"_s};
        fakeBluetoothLink().paired = {{u"RPP02N"_s, u"00:11:22:33:44:55"_s}};
    }
    void pages_data()
    {
        Looks::tell({
            {"PrintQuestionSheet", {"sheet PrintQuestionSheet"}, "billprintquestion"},
            {"PrinterTypeSheet", {"sheet PrinterTypeSheet"}, "networkprinter"},
            {"InvoiceWifiPickerSheet", {"sheet InvoiceWifiPickerSheet"}, "connectandprint"},
            {"PrinterListSheet", {"sheet PrinterListSheet"}, "RPP02N"},
            {"KotPrinterTypeSheet", {"sheet KotPrinterTypeSheet"}, "skipprinting"},
            {"UsbPickerSheet", {"sheet UsbPickerSheet"}, "POS-80"},
            {"KotWifiScanSheet", {"sheet KotWifiScanSheet"}, "enteripmanually"},
            {"KotAddressSheet", {"sheet KotAddressSheet"}, "kotsamewifi"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfPrintingTest)
#include "tst_looks_of_printing.moc"

#include "printing/printers/saved_printers_store.h"
#include "server/session.h"
#include "shell/tests/looks.h"
#include "testing/fake_network_printer.h"
#include "testing/fake_printing.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// How this device's printers are found, named and given their work.
class LooksOfPrintersTest : public QObject {
    Q_OBJECT
    Looks m_looks;
    const TestNetwork m_network;

private Q_SLOTS:
    void initTestCase()
    {
        static const QString wordy = u"Office printer on the first floor, beside the store room"_s;
        fakeSpooler().printers = {u"POS-80"_s, wordy};
        Session::onReady([] {
            savedPrintersStore->upsert(SavedPrinter::installed(wordy));
            savedPrintersStore->upsert(SavedPrinter::onNetwork(u"किचन"_s, u"127.0.0.9"_s));
        });
    }
    void pages_data()
    {
        const QStringList settings{"click more", "click printersetting"};
        Looks::tell({
            {"PrinterSettingsScreen-saved", settings, "printerassignment"},
            {"UsbDeviceSheet", settings + QStringList{"click usbprinter", "click scanusbprinters"}, "POS-80"},
            {"WifiDeviceSheet", settings + QStringList{"click networkprinter", "click scanforprinters"},
             "enteripmanually"},
            {"ManualIpSheet",
             settings + QStringList{"click networkprinter", "click scanforprinters", "click enteripmanually"},
             "enterprinteripaddress"},
            {"RenamePrinterSheet", settings + QStringList{"click renameprinter"}, "saveprintername"},
            {"RolePrinterPicker", settings + QStringList{"click changeroleprinter"}, "alwaysthisprinter"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfPrintersTest)
#include "tst_looks_of_printers.moc"

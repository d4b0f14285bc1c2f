#pragma once
#include "printing/printers/printer_rows.h"
#include "printing/settings/active_printer.h"

// The state of the printer settings. What is saved is there at once; whether the active printer answers
// follows. They may have been opened to find a printer for a role: it gets what is connected last.
class PrinterSettings : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString role MEMBER m_role)                   // that they were opened for
    Q_PROPERTY(QString found READ found NOTIFY foundChanged) // the name of the printer that it got here
    Q_PROPERTY(QString printerType READ type WRITE setType NOTIFY typeChanged) // whose section is shown
    Q_PROPERTY(QString pageSize READ pageSize WRITE setPageSize NOTIFY pageSizeChanged)
    Q_PROPERTY(bool autoPrint READ autoPrint WRITE setAutoPrint NOTIFY autoPrintChanged)
    // No device of the shop prints bills by itself, whatever its own switch says.
    Q_PROPERTY(bool isOffInShop READ isOffInShop NOTIFY autoPrintChanged)
    Q_PROPERTY(RowListModel *savedPrinters READ savedPrinters CONSTANT)
    Q_PROPERTY(ActivePrinter *active READ active CONSTANT)
public:
    explicit PrinterSettings(QObject *parent = nullptr);

    QString found() const;
    QString type() const { return m_type; }
    void setType(const QString &type);
    QString pageSize() const;
    void setPageSize(const QString &name);
    bool autoPrint() const;
    void setAutoPrint(bool on);
    static bool isOffInShop();
    RowListModel *savedPrinters() const { return m_saved; }
    ActivePrinter *active() const { return m_active; }

    Q_INVOKABLE void findPrinter() { showDeviceSheet(); } // of the type that is shown
    Q_INVOKABLE void use(const SavedPrinter &printer) { switchTo(printer); }
    Q_INVOKABLE void setRollWidth(const SavedPrinter &printer, int width); // in mm
    Q_INVOKABLE void rename(const SavedPrinter &printer) { showRenamePrinterDialog(printer); }
    Q_INVOKABLE void removeSavedPrinterEntry(SavedPrinter printer);
    Q_INVOKABLE void testRegularPrint();

Q_SIGNALS:
    void foundChanged();
    void typeChanged();
    void pageSizeChanged();
    void autoPrintChanged();

private:
    void loadSavedPrinter();
    void followStore();
    void showActiveType();
    void noteRole(const QString &role);
    QCoro::Task<void> showDeviceSheet();
    QCoro::Task<void> switchTo(SavedPrinter printer);
    void putToUse(const SavedPrinter &printer);
    static QCoro::Task<void> showRenamePrinterDialog(SavedPrinter printer);

    ActivePrinter *m_active = new ActivePrinter(this);
    PrinterRows *m_saved = new PrinterRows(this);
    QString m_type;
    QString m_role;
    bool m_isRoleGiven = false;
};

#include "printing/jobs/printer_turn.h"
#include "printing/printers/printer_address.h"

static QHash<QString, QList<Answer>> lines; // the ends of their turns, the oldest first

static QString lineOf(const SavedPrinter &printer)
{
    if (printer.type == printerType::wifi) return printer.type + printerAddress::host(printer.ip);
    return printer.type == printerType::usb ? printer.type + printer.sysName : printerType::bluetooth;
}

PrinterTurn::PrinterTurn(const SavedPrinter &printer) : m_line(lineOf(printer))
{
    QList<Answer> &line = lines[m_line];
    if (line.isEmpty())
        m_before.give();
    else
        m_before = line.last();
    line += m_over;
}

PrinterTurn::~PrinterTurn()
{
    m_over.give();
    lines[m_line].removeIf([](const Answer &end) { return end.isGiven(); });
    if (lines[m_line].isEmpty()) lines.remove(m_line);
}

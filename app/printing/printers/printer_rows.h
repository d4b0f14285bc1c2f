#pragma once
#include "core/lists/row_list.h"
#include "printing/printers/saved_printer.h"

struct ListedPrinter {
    Q_GADGET
    Q_PROPERTY(SavedPrinter printer MEMBER printer CONSTANT)
public:
    QString id;
    SavedPrinter printer;

    bool operator==(const ListedPrinter &) const = default;
};

// Printers on screen. A row stays while others come and go, and with it the keyboard or a press of the mouse.
class PrinterRows : public RowList<ListedPrinter, &ListedPrinter::id> {
public:
    using RowList::RowList;

    void show(const QList<SavedPrinter> &printers)
    {
        QList<ListedPrinter> listed;
        for (const SavedPrinter &printer : printers)
            listed += {printer.id, printer};
        replaceRows(listed);
    }
};

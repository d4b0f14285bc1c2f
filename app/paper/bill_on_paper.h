#pragma once
#include "bills/bill.h"
#include "bills/figures/bill_settings.h"
#include "paper/escpos/roll.h"
#include <QImage>
#include <QPageSize>

// All that a layout is given. It is a copy, so the layout may run on any thread while the till goes on.
struct BillOnPaper {
    Bill bill; // with the business's name, address and GSTIN
    BillSettings settings;
    QImage logo;     // null: the business has none, or it did not come
    QString upiLink; // empty: nobody was asked to pay by UPI

    Roll roll = Roll::Mm80;                     // of a receipt
    QPageSize::PageSizeId page = QPageSize::A4; // of a page: A4 or A5
};

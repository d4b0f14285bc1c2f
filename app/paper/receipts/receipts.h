#pragma once
#include "paper/bill_on_paper.h"

// A saved bill as the bytes for a receipt printer. They take their time: not for the UI thread.
namespace receipts {
QByteArray bill(const BillOnPaper &paper); // for a network or installed printer
QByteArray bluetooth(const BillOnPaper &paper);
QByteArray counter(BillOnPaper paper); // of a requested table bill: always with GST
} // namespace receipts

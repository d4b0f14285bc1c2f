#pragma once
#include "paper/bill_on_paper.h"

class QPagedPaintDevice;

// A saved bill on as many pages as it needs. They take their time: not for the UI thread.
namespace pages {
// For an office printer, laid out for paper.page. False: the device did not take it.
bool print(const BillOnPaper &paper, QPagedPaintDevice &device);

// To be passed on: always A4, with the logo and a code that leads to the bill's web page below linkRoot.
// Empty: it could not be made.
QByteArray pdf(const BillOnPaper &paper, const QString &linkRoot);

QString documentName(const Bill &bill); // of a print job: "Invoice_INV-57"
} // namespace pages

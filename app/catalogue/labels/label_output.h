#pragma once
#include "catalogue/labels/barcode_label.h"
#include "catalogue/labels/label_roll.h"
#include "paper/escpos/roll.h"

class QPagedPaintDevice;

// Labels with all their copies, as they leave the program. They take their time: not for the UI thread.
struct LabelOutput {
    BarcodeLabels labels;
    LabelRoll roll;

    bool print(QPagedPaintDevice &device) const; // a page for each; false: the device did not take it
    QByteArray pdf() const;                      // empty: it could not be made
    QByteArray escPos(Roll printerWidth) const;
};

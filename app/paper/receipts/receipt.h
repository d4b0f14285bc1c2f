/*
 * Carries the bill, its figures, the roll's measures and the printer from block to block.
 */
#pragma once
#include "bills/figures/bill_figures.h"
#include "paper/bill_on_paper.h"
#include "paper/escpos/esc_pos.h"

// A receipt while its blocks write it.
struct Receipt {
    explicit Receipt(const BillOnPaper &paper);

    void printRow(const QString &label, const QString &value);
    void totalRow(const QString &label, const QString &value, bool bold = false);

    // Only a reference: the bill must outlive the receipt.
    const BillOnPaper &paper;
    const BillFigures figures;
    const RollProfile &profile;
    EscPos printer;
};

QString rupees(double amount); // "Rs.250.00"

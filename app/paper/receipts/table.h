#pragma once
#include "paper/escpos/esc_pos.h"

// Rows that line up: where one figure needs a wider column, all rows get it.
class ReceiptTable {
public:
    explicit ReceiptTable(const QList<int> &widths) : m_widths(widths), m_unbroken(widths.size()) {}

    void row(Cells cells); // they get the table's widths
    void figures(const QStringList &figures);
    void figures(const QString &label, const QStringList &figures);
    void text(const QString &text, TextStyle style = {});
    void rule();

    void printOn(EscPos &printer) const;

private:
    QList<int> m_widths;
    QList<int> m_unbroken;
    QList<std::function<void(EscPos &)>> m_lines;

    Q_DISABLE_COPY_MOVE(ReceiptTable)
};

#pragma once
#include "paper/pages/strip.h"
#include <QImage>
#include <QPageSize>

class QPagedPaintDevice;

namespace pages {
// One column that runs from page to page. What is added stays together up to the next mayBreak(), unless it
// is more than a page holds.
class Flow {
public:
    explicit Flow(QPageSize::PageSizeId size);

    void add(const Grid &grid);
    void text(const Text &text, Qt::Alignment align = Qt::AlignLeft);
    void centred(const Text &text) { this->text(text, Qt::AlignHCenter); }
    void picture(const QImage &picture, double side); // centred, fitted into a square
    void rule(double thickness = 1);
    void gap(double height);
    void mayBreak();

    void preferOnePage(); // what is a little too long for one is made smaller

    bool paint(QPagedPaintDevice &device) const; // made smaller where the device's paper is

private:
    QList<QList<Strip>> onPages() const;

    QSizeF m_area;   // within the margins
    double m_height; // of the strips that a page takes
    QList<Strip> m_strips;
};
} // namespace pages

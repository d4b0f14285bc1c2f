#include "catalogue/labels/label_output.h"
#include "catalogue/labels/label_painter.h"
#include "paper/escpos/esc_pos.h"
#include <QBuffer>
#include <QPainter>
#include <QPdfWriter>

using namespace Qt::StringLiterals;

bool LabelOutput::print(QPagedPaintDevice &device) const
{
    QPainter painter;
    if (!painter.begin(&device)) return false;
    painter.scale(double(device.logicalDpiX()) / LabelRoll::dotsPerInch,
                  double(device.logicalDpiY()) / LabelRoll::dotsPerInch);
    int pages = 0;
    for (const BarcodeLabel &label : labels) {
        for (int copy = 0; copy < label.copies; ++copy) {
            if (pages++ > 0 && !device.newPage()) return false;
            labelPainter::paint(painter, label, roll);
        }
    }
    return painter.end();
}

QByteArray LabelOutput::pdf() const
{
    QBuffer file;
    file.open(QIODevice::WriteOnly);
    QPdfWriter writer(&file);
    writer.setCreator(u"Quorvan"_s);
    writer.setResolution(LabelRoll::dotsPerInch);
    writer.setPageLayout({roll.pageSize(), QPageLayout::Portrait, {}});
    return print(writer) ? file.data() : QByteArray();
}

QByteArray LabelOutput::escPos(Roll printerWidth) const
{
    // A 58 mm printer reaches 48 mm; what a wider label loses is margin.
    QImage picture(roll.dots().boundedTo({dotsOn(printerWidth), INT_MAX}), QImage::Format_RGB32);
    QByteArray bytes;
    for (const BarcodeLabel &label : labels) {
        picture.fill(Qt::white);
        QPainter painter(&picture);
        painter.translate((picture.width() - roll.dots().width()) / 2, 0);
        labelPainter::paint(painter, label, roll);
        painter.end();

        EscPos printer(printerWidth);
        printer.rasterImage(picture);
        printer.nextLabel();
        bytes += printer.bytes().repeated(label.copies);
    }
    return bytes;
}

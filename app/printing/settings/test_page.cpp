#include "printing/settings/test_page.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "printing/jobs/print_queue.h"
#include "printing/printers/printer_preferences.h"
#include <QPagedPaintDevice>
#include <QPainter>

using namespace Qt::StringLiterals;

static bool paint(QPagedPaintDevice &device, const QString &sizeName)
{
    QPainter painter;
    if (!painter.begin(&device)) return false;
    painter.scale(device.logicalDpiX() / 72.0, device.logicalDpiY() / 72.0);

    constexpr double margin = 2 / 2.54 * 72; // 2 cm
    double top = margin;
    const auto line = [&](const QString &text, int size, QFont::Weight weight, double gap) {
        QFont font(u"Manrope"_s, -1, weight);
        font.setPixelSize(size);
        painter.setFont(font);
        painter.drawText(QPointF(margin, top + size), text);
        top += 1.2 * size + gap;
    };
    line(u"Test Invoice"_s, 24, QFont::Bold, 16);
    line(u"Printer test successful!"_s, 12, QFont::Normal, 8);
    line(u"Page size: "_s + sizeName, 12, QFont::Normal, 0);
    return painter.end();
}

QCoro::Task<void> printTestPage()
{
    static bool isPrinting = false; // the dialog takes so long to come that a double click would open two
    if (std::exchange(isPrinting, true)) co_return;
    const QPageSize size(printerPreferences::pageSize());
    const std::optional<PrintOutcome> outcome = co_await printQueue::printPages(
        u"Document"_s, size, [name = size.key()](QPagedPaintDevice &device) { return paint(device, name); });
    isPrinting = false;
    if (!outcome || outcome == PrintOutcome::HandedOver) co_return;
    Util::showSnackBar(outcome == PrintOutcome::BrokeOff ? qsTr("testpagebrokeoff")
                                                         : qsTr("testpagenotprinted"));
}

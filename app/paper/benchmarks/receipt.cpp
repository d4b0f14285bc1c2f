// What it costs to turn a bill of 100 Hindi lines into the bytes for a receipt printer.
#include "core/fonts.h"
#include "core/formats/money.h"
#include "paper/receipts/receipts.h"
#include "testing/benchmark.h"
#include <QGuiApplication>
#include <QPainter>

using namespace Qt::StringLiterals;

// Five names take turns, and the number behind each makes every product text different, so no line
// can reuse a whole text from another. Item 7, for example, gets the third name, a quantity of 1 +
// 7 % 4 = 4, a rate of 69.5 and a total of 278.
static BillOnPaper hindiReceipt(int lines)
{
    const QStringList names{u"शुद्ध देसी घी"_s, u"तूर दाल"_s, u"बासमती चावल"_s, u"सरसों का तेल"_s, u"गेहूँ का आटा"_s};
    BillOnPaper paper;
    paper.bill.status = u"1"_s;
    paper.bill.bussinessName = u"श्री लक्ष्मी जनरल स्टोर"_s;
    for (int i = 0; i < lines; ++i) {
        BillItem item;
        item.productName = u"%1 %2"_s.arg(names[i % names.size()]).arg(i);
        item.unitName = item.unitShortName = u"किलो"_s;
        item.qty = 1 + i % 4;
        item.rate = 62.5 + i;
        item.totalAmount = item.qty * item.rate;
        paper.bill.billItems += item;
        paper.bill.subtotal += item.totalAmount;
    }
    paper.bill.totalAmount = paper.bill.subtotal;
    return paper;
}

// The same words and figures on one long picture, in the receipt's size and without its columns.
static void drawText(const Bill &bill)
{
    constexpr int height = 28;
    QImage picture(dotsOn(Roll::Mm80), height * int(bill.billItems.size()), QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter painter(&picture);
    QFont font(u"Inter"_s);
    font.setPixelSize(22);
    painter.setFont(font);
    int line = 0;
    for (const BillItem &item : bill.billItems) {
        // The baseline, counted from one: text is drawn upwards from y, so a first line at 0 would
        // lie outside the picture.
        const int y = ++line * height;
        painter.drawText(0, y, item.productName);
        painter.drawText(240, y, Money::quantity(item.qty) + u' ' + item.unitShortName);
        painter.drawText(340, y, Money::text(item.rate));
        painter.drawText(480, y, Money::text(item.totalAmount));
    }
}

int main(int count, char **arguments)
{
    // Qt chooses its platform while the application object is built, so this must come first.
    // Fonts can be loaded only after that.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    const QGuiApplication application(count, arguments);
    loadFonts();

    const BillOnPaper paper = hindiReceipt(100);
    std::vector<double> printing, drawing;
    // Both are timed in turn, so a slow spell of the machine hits both alike. With an odd number
    // of rounds there is one middle value.
    for (int round = 0; round < 31; ++round) {
        printing.push_back(timeOf([&] { receipts::bill(paper); }, 1));
        drawing.push_back(timeOf([&] { drawText(paper.bill); }, 1));
    }
    printRatio("a Hindi receipt of 100 lines as bytes, against drawing its text once", median(printing),
               median(drawing), 1.5);
    // The times are in nanoseconds, hence the division by a million.
    std::printf("in ms: %.1f\n", median(printing) / 1e6);
}

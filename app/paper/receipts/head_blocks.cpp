/*
 * Writes the upper part of a receipt: logo, title, business, and the details of invoice and party.
 * The details come in two forms, as rows of label and value or as headings, and both leave out
 * empty values. Date and time go through dateAndTime, and the logo is scaled before it is
 * dithered, since scaling would blur the finished dots.
 */
#include "paper/receipts/blocks.h"
#include <QPainter>

using namespace Qt::StringLiterals;

// "14:05:00" as "02:05 PM".
static QString timeOfDay(const QString &stored)
{
    const QStringList parts = stored.split(u':');
    if (parts.size() < 2) return {};
    // Missing seconds count as 0: "14:05" gives 50400 + 300 = 50700, which is 02:05 PM. The
    // remainder below turns "24:00" into 12:00 AM.
    const qint64 seconds = parts[0].toInt() * 3600LL + parts[1].toInt() * 60LL + parts.value(2).toInt();
    return QLocale::c().toString(QTime(0, 0).addSecs(int(seconds % 86400)), u"hh:mm AP");
}

static QString dateAndTime(const BillFacts &facts, const QString &between)
{
    // Without a date the time is dropped, too.
    return facts.date.isEmpty() ? QString() : facts.date + between + timeOfDay(facts.time);
}

static void headingOf(Receipt &receipt, const QString &label, const QString &value)
{
    if (!value.isEmpty()) receipt.printer.heading(label + value);
}

// A colour becomes dots, more of them the darker it is.
static QImage dithered(const QImage &picture)
{
    // Drawn onto white first, so that transparent parts of a logo stay bare paper.
    QImage paper(picture.size(), QImage::Format_RGB32);
    paper.fill(Qt::white);
    // The painter is a temporary and ends with this statement, before the image is converted.
    QPainter(&paper).drawImage(0, 0, picture);
    return paper.convertToFormat(QImage::Format_Mono, Qt::DiffuseDither);
}

void receiptBlocks::logo(Receipt &receipt)
{
    const QImage &logo = receipt.paper.logo;
    if (receipt.figures.facts.logoPath.isEmpty() || logo.isNull()) return;
    const int width = receipt.profile.logoDots;
    // With a width of 150, a logo of 300 x 100 becomes 150 x 50, and one of 10 x 1000 becomes 6 x
    // 600.
    const QSize size =
        logo.size().scaled(width, 4 * width, Qt::KeepAspectRatio); // a sliver can't empty the roll
    // A logo of 2000 x 5 would come out with height 0 and vanish, so each side is at least 1. The
    // proportions are settled by now and need no second look.
    receipt.printer.bitImage(
        dithered(logo.scaled(size.expandedTo({1, 1}), Qt::IgnoreAspectRatio, Qt::SmoothTransformation)));
    receipt.printer.feed(1);
}

void receiptBlocks::title(Receipt &receipt)
{
    receipt.printer.heading(receipt.figures.facts.title);
}

void receiptBlocks::typeName(Receipt &receipt)
{
    receipt.printer.heading(receipt.figures.facts.typeName);
}

void receiptBlocks::business(Receipt &receipt)
{
    const BillFacts &facts = receipt.figures.facts;
    receipt.printer.heading(facts.businessName.isEmpty() ? u"Business"_s : facts.businessName);
    // This asks whether there is a number at all, not whether it is empty.
    if (facts.mobile) receipt.printer.heading(u"MOBILE: "_s + *facts.mobile);
    headingOf(receipt, u"GST: "_s, facts.businessGstNumber);
    headingOf(receipt, u"ADD: "_s, facts.place);
    for (const QString &line : facts.legalLines)
        receipt.printer.heading(line);
}

void receiptBlocks::detailRows(Receipt &receipt)
{
    const BillFacts &facts = receipt.figures.facts;
    const auto row = [&receipt](const QString &label, const QString &value) {
        if (!value.isEmpty()) receipt.printRow(label, value);
    };
    // The "#" would make even an empty id look filled to row, so it is tested here.
    if (!facts.invoiceId.isEmpty()) row(u"Invoice ID:"_s, u'#' + facts.invoiceId);
    // A time that can't be read leaves the blank after the date, which is trimmed off.
    row(u"Date:"_s, dateAndTime(facts, u" "_s).trimmed());
    row(u"Party Name:"_s, facts.partyName);
    row(u"Party Phone:"_s, facts.partyPhone);
    row(u"Party Address:"_s, facts.partyAddress);
    row(u"Party GST:"_s, facts.partyGstNumber);
    row(u"Dine In:"_s, facts.tableName);
}

void receiptBlocks::detailHeadings(Receipt &receipt)
{
    const BillFacts &facts = receipt.figures.facts;
    headingOf(receipt, u"Invoice ID: "_s, facts.invoiceId);
    headingOf(receipt, u"Date: "_s, dateAndTime(facts, u"  "_s));
    headingOf(receipt, u"PARTY Name: "_s, facts.partyName);
    headingOf(receipt, u"PARTY Contact: "_s, facts.partyPhone);
    headingOf(receipt, u"PARTY ADD: "_s, facts.partyAddress);
    headingOf(receipt, u"PARTY GST: "_s, facts.partyGstNumber);
    headingOf(receipt, u"Dine In: "_s, facts.tableName);
}

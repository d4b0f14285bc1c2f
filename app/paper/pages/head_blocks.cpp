#include "core/formats/formats.h"
#include "paper/pages/blocks.h"

using namespace Qt::StringLiterals;
using namespace pages;

static void lineIfAny(Flow &flow, const QString &label, const QString &value, double size)
{
    if (!value.isEmpty()) flow.centred({label + value, size});
}

static void legalLines(Flow &flow, const BillFacts &facts, double gap, double size)
{
    if (facts.legalLines.isEmpty()) return;
    flow.gap(gap);
    flow.centred({facts.legalLines.join(u'\n'), size});
}

void pages::printHeader(Flow &flow, const BillFigures &bill)
{
    const BillFacts &facts = bill.facts;
    flow.text({facts.title, 18, true});
    flow.centred({facts.businessName.isEmpty() ? u"Business Name"_s : facts.businessName, 18, true});
    if (facts.mobile) flow.centred({u"Mobile: "_s + *facts.mobile, 11});
    lineIfAny(flow, u"GST: "_s, facts.businessGstNumber, 11);
    lineIfAny(flow, u"Address : "_s, facts.place, 10);
    legalLines(flow, facts, 4, 10);
    flow.gap(6);
}

Block pages::fileHeader(const QImage &logo)
{
    return [logo](Flow &flow, const BillFigures &bill) {
        const BillFacts &facts = bill.facts;
        flow.centred({facts.title, 18, true});
        if (!facts.logoPath.isEmpty() && !logo.isNull()) {
            flow.gap(6);
            flow.picture(logo, 70);
            flow.gap(4);
        }
        flow.centred({facts.businessName, 16, true});
        if (facts.mobile && facts.hasContactDetails) flow.centred({u"Mobile No: "_s + *facts.mobile});
        lineIfAny(flow, u"Address: "_s, facts.place, 10);
        lineIfAny(flow, u"GST: "_s, facts.businessGstNumber, 10);
        legalLines(flow, facts, 3, 9);
        flow.gap(10);
    };
}

static QString dateAndTime(const BillFacts &facts, const QString &between)
{
    if (facts.date.isEmpty() || facts.time.isEmpty()) return facts.date;
    return facts.date + between + TimeFormatExtension::toAMPM(facts.time);
}

Block pages::details(Look look)
{
    return [isFile = look == Look::File](Flow &flow, const BillFigures &bill) {
        const BillFacts &facts = bill.facts;
        const QMarginsF padding = QMarginsF(0, 1, 0, 1) * (isFile ? 1.5 : 1);
        Grid grid{{{.width = 90}, {.flex = 1, .align = isFile ? Qt::AlignLeft : Qt::AlignRight}}};
        const auto row = [&](const QString &label, const QString &value) {
            grid.rows += Row{{{.text = label, .size = 11, .padding = padding}, {value, 11, true}}};
        };
        const auto rowIfAny = [&](const QString &label, const QString &value) {
            if (!value.isEmpty()) row(label, value);
        };
        row(u"Invoice ID:"_s, u'#' + facts.invoiceId);
        row(u"Date:"_s, dateAndTime(facts, isFile ? u", "_s : u","_s));
        rowIfAny(isFile ? u"Party Name:"_s : u"Customer:"_s, facts.partyName);
        rowIfAny(isFile ? u"Party Phone:"_s : u"Phone:"_s, facts.partyPhone);
        if (isFile) rowIfAny(u"Party Address:"_s, facts.partyAddress);
        rowIfAny(isFile ? u"Party GST:"_s : u"Customer GST:"_s, facts.partyGstNumber);
        rowIfAny(u"Dine In:"_s, facts.tableName);

        flow.rule();
        flow.add(grid);
        flow.rule();
        flow.gap(4);
    };
}

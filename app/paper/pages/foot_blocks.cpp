#include "paper/pages/blocks.h"
#include "paper/pages/style.h"
#include "scanner/codes.h"

using namespace Qt::StringLiterals;
using namespace pages;

static void totalRow(Flow &flow, const QString &label, const QString &value, double size = 11,
                     bool bold = false)
{
    const Text left{.text = label, .size = size, .bold = bold, .padding = {0, 2, 0, 2}};
    flow.add({{{.flex = 3}, figureColumn(2)}, {{{left, {value, size, bold}}}}});
}

void pages::discountInLabel(Flow &flow, const BillFigures &bill)
{
    if (!bill.hasDiscount()) return;
    totalRow(flow, u"Gross Total"_s, rupees(bill.grossTotal));
    totalRow(flow, bill.discountLabel + u" -"_s + rupees(bill.discountAmt), {});
}

void pages::printTotal(Flow &flow, const BillFigures &bill)
{
    if (bill.hasRoundOff()) {
        totalRow(flow, u"Round Off (%1)"_s.arg(bill.roundoffType), rupees(bill.roundoffAmount));
        flow.rule();
    }
    totalRow(flow, u"NET TOTAL"_s, rupees(bill.netTotal), 14);
    flow.rule();
}

void pages::fileTotal(Flow &flow, const BillFigures &bill)
{
    if (bill.hasDiscount()) {
        flow.rule();
        totalRow(flow, u"Gross Total"_s, rupees(bill.grossTotal));
        totalRow(flow, bill.discountLabel, u'-' + rupees(bill.discountAmt));
    }
    if (bill.hasRoundOff()) totalRow(flow, u"Round Off"_s, bill.roundoffType + rupees(bill.roundoffAmount));
    flow.rule();
    totalRow(flow, u"NET TOTAL"_s, rupees(bill.netTotal), 14, true);
    flow.rule();
}

Block pages::qrCode(const QString &link)
{
    return [link](Flow &flow, const BillFigures &) {
        // Many pixels for each square keep it sharp in a viewer that smooths pictures.
        const QImage code = codes::drawQrCode(link, {.level = codes::ErrorCorrection::L, .within = 600});
        if (code.isNull()) return;
        flow.gap(6);
        flow.picture(code, 90);
        flow.gap(3);
        flow.centred({.text = u"View this bill online"_s, .size = 9, .color = secondary});
        flow.gap(6);
    };
}

void pages::balanceDue(Flow &flow, const BillFigures &bill)
{
    if (bill.showsBalanceDue) totalRow(flow, u"Balance Due"_s, rupees(bill.balanceDue), 12, true);
}

void pages::note(Flow &flow, const BillFigures &bill)
{
    if (bill.facts.note.isEmpty()) return;
    flow.gap(6);
    flow.text({u"Note: "_s + bill.facts.note, 11, true});
}

Block pages::terms(Look look)
{
    return [isFile = look == Look::File](Flow &flow, const BillFigures &bill) {
        if (bill.facts.terms.isEmpty()) return;
        flow.gap(8);
        flow.centred({.text = u"Terms & Conditions"_s,
                      .size = isFile ? 12.0 : 11,
                      .bold = true,
                      .underlined = isFile});
        flow.gap(4);
        flow.text({bill.facts.terms.join(u'\n'), isFile ? 10.0 : 9});
    };
}

Block pages::farewell(Look look)
{
    return [look](Flow &flow, const BillFigures &) {
        flow.gap(8);
        flow.centred({u"*** Thank You For Visiting! ***"_s, 12, true});
        if (look == Look::File) {
            flow.centred({u"Please keep this for your records."_s});
            flow.gap(8);
            flow.rule();
            flow.gap(4);
        }
        flow.centred({.text = u"Powered by Quorvan"_s, .color = secondary});
    };
}

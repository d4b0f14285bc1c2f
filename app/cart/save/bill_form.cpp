#include "cart/save/bill_form.h"
#include "cart/save/product_rows.h"
#include "core/formats/decimal_text.h"
#include "core/formats/money.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

static QString amountIfAny(double amount)
{
    return amount > 0 ? Money::text(amount) : QString();
}

static QString idIfAny(int id)
{
    return id ? QString::number(id) : QString();
}

static QString roundOffSign(BillTerms::RoundOff type)
{
    using enum BillTerms::RoundOff;
    return type == Off ? QString() : type == Add ? u"+"_s : u"-"_s;
}

// The shop keeps 145 of a note of 500, and what a payment code is to collect must not be booked before it has
// come.
static QString receivedText(const BillTerms &terms, bool hasUpiId)
{
    const double kept = std::min(terms.receivedAmount, terms.totalAmount);
    if (!terms.isByUpi()) return amountIfAny(kept);
    const bool hasCome = hasUpiId ? terms.isPartPayment() : kept > 0;
    return hasCome ? Money::text(kept) : u"0"_s;
}

namespace {
// A known party goes by its id, a sale's walk-in customer by whatever is known of him, and nobody as "0".
struct PartyFields {
    PartyFields(const PartyListDatum &party, BillType type)
    {
        const auto given = [](const QString &text) { return text == u"0" ? QString() : text.trimmed(); };
        if (!party.id && type == BillType::Sale) {
            mobile = given(party.contactNumber);
            name = given(party.partyName);
        }
        if (mobile.isEmpty() && name.isEmpty()) id = QString::number(party.id);
    }
    QString id, mobile, name;
};
} // namespace

static void addCharges(FormData &form, const AdditionalCharges &charges)
{
    int place = 0;
    for (const AdditionalChargeItem &charge : charges.rows()) {
        if (charge.name.trimmed().isEmpty()) continue;
        const QString row = u"extra_charges[%1]"_s.arg(place++);
        form.add(row + u"[charge_name]"_s, charge.name.trimmed());
        form.add(row + u"[amount]"_s, decimalText(charge.amount()));
        form.add(row + u"[gst_pct]"_s, decimalText(charge.gstPercent()));
    }
}

FormData billForm(const BillDraft &draft, const BillTerms &terms, bool hasUpiId, const QDateTime &now)
{
    const PartyFields party(terms.party.value_or(draft.selectedParty()), draft.editingBillType());
    const QJsonDocument products(terms.productsOverride.value_or(productsForApi(draft)));
    const QDate date = terms.invoiceDate.isValid() ? terms.invoiceDate : now.date();

    const std::pair<const char *, QString> fields[] = {
        {"bussiness_id", idIfAny(draft.businessRecordId())},
        {"party_id", party.id},
        {"bill_type", QString::number(int(draft.editingBillType()))},
        {"is_gst", u"1"_s},
        {"status", u"1"_s},
        {"note", terms.note},
        {"products", QString::fromUtf8(products.toJson(QJsonDocument::Compact))},
        {"party_mobileno", party.mobile},
        {"party_name", party.name},
        {"payment_mode", idIfAny(terms.receivedMode(hasUpiId))},
        {"invoice_number", terms.invoiceNumber},
        {"order_id", terms.orderId == u"pending" ? QString() : terms.orderId},
        {"payment_status", terms.paymentStatus},
        {"gst_type", u"cgst_sgst"_s},
        {"discount_value", amountIfAny(terms.discount)},
        {"discount_type", terms.discount > 0 ? u"flat"_s : QString()},
        {"roundoff_type", roundOffSign(terms.roundOffType)},
        {"roundoff_amount", terms.roundOffAmount ? Money::text(*terms.roundOffAmount) : QString()},
        {"received_amount", receivedText(terms, hasUpiId)},
        {"total_amount", amountIfAny(terms.totalAmount)},
        {"utr", terms.utr},
        {"ref_bill_id", idIfAny(terms.refBillId)},
        {"invoice_date", date.toString(Qt::ISODate)},
        {"invoice_time", now.time().toString(u"HH:mm:00")}};

    FormData form;
    for (const auto &[name, text] : fields)
        if (!text.trimmed().isEmpty()) form.add(QLatin1StringView(name), text);
    addCharges(form, *draft.additionalCharges());
    if (!terms.attachment.isEmpty()) form.addFile(u"document_image"_s, terms.attachment);
    return form;
}

#include "bills/figures/bill_facts.h"
#include "core/formats/formats.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

static QString firstPhone(const QString &contactDetails)
{
    return reading::value<QString>(QJsonDocument::fromJson(contactDetails.toUtf8())[0][u"phone"]);
}

static QStringList legalLinesOf(const InvoiceSettingData &invoice)
{
    QStringList lines;
    for (const OtherLegalDetail &detail : invoice.otherLegalDetails) {
        const QString label = detail.label.trimmed(), value = detail.value.trimmed();
        if (!label.isEmpty() || !value.isEmpty()) lines += label + u": "_s + value;
    }
    return lines;
}

static QStringList termsList(const InvoiceSettingData &invoice)
{
    QStringList terms;
    for (const QString &term : invoice.termsConditions)
        if (!term.trimmed().isEmpty()) terms += term.trimmed();
    return terms;
}

BillFacts::BillFacts(const Bill &bill, const BillSettings &settings)
{
    typeName = TransactionTypeExtension::transactionType(bill.isOfKnownType ? int(bill.billType) : 0);
    title = bill.isTableBill() ? u"Memo"_s : typeName;

    if (settings.invoice.showShopLogo) logoPath = bill.bussinessLogo;
    businessName = bill.bussinessName;
    if (settings.invoice.showMobileNumber) mobile = firstPhone(bill.contactDetails);
    hasContactDetails = !bill.contactDetails.isEmpty();
    if (settings.showGst) businessGstNumber = bill.bussinessGstNumber;
    place = bill.bussinessCity.isEmpty() ? bill.address1 : bill.bussinessCity;
    legalLines = legalLinesOf(settings.invoice);

    invoiceId = bill.invoiceId;
    orderId = bill.orderId;
    date = QLocale::c().toString(bill.invoiceDate, u"dd-MMM-yyyy");
    time = bill.invoiceTime;
    partyName = bill.partyName.isEmpty() && bill.partyId == 0 ? u"CASH"_s : bill.partyName;
    partyPhone = bill.contactNumber;
    partyAddress = bill.address;
    if (settings.showGst) partyGstNumber = bill.gstNumber;
    tableName = bill.extraData.tableName.trimmed();

    note = bill.note;
    if (settings.showTerms) terms = termsList(settings.invoice);
}

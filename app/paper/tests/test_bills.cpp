/*
 * Makes bills with known contents and the papers around them. testBill sets the common head, lets
 * the function found under the name fill in lines, charges, discount and rounding, and then has
 * addUp derive the totals. A filling function therefore sets no totals: addUp overwrites the final
 * ones and adds to the subtotal and the tax. testPaper adds settings, a logo and a payment link
 * that needs the finished balance.
 */
#include "paper/tests/test_bills.h"
#include <QPainter>
#include <cmath>

using namespace Qt::StringLiterals;

// Rounds to two decimals, halves away from zero: 3 × 76.27 at 18 % is a tax of 41.1858, stored as
// 41.19.
static double paise(double amount)
{
    return std::round(amount * 100) / 100;
}

// Tax and total are each rounded once, from the unrounded product. The unit serves as both the
// long and the short name.
static BillItem line(const QString &name, double qty, double rate, double pct, const QString &unit = u"Pcs"_s)
{
    BillItem item;
    item.productName = name;
    item.unitName = item.unitShortName = unit;
    item.isInventoryManage = 1;
    item.qty = qty;
    item.rate = rate;
    item.gstPct = pct;
    item.gstAmount = paise(qty * rate * pct / 100);
    item.totalAmount = paise(qty * rate * (1 + pct / 100));
    return item;
}

static ExtraCharge charge(const QString &name, double amount, double pct)
{
    return {{}, name, amount, pct, paise(amount * pct / 100)};
}

static void plain(Bill &bill)
{
    bill.billItems = {line("Notebook", 2, 100, 18)};
    bill.extraCharges = {charge("Delivery", 50, 18)};
}

// The lines come to 858.34 before tax and 930.01 with it. Less 10 % of 858.34 that is 844.18,
// rounded down to 844 with a round-off of 0.18.
static void twoRates(Bill &bill)
{
    bill.billItems = {line("Fresh Curd", 0.25, 80, 0, "kg"),
                      line("Paneer Butter Masala", 1, 133.33, 5, "Half"),
                      line("Paneer Butter Masala", 2, 238.1, 5, "Full"), line("Cold Coffee", 3, 76.27, 18)};
    bill.billItems[0].hsnCode = "0403";
    bill.billItems[0].variantName = "Plain";
    bill.billItems[3].variantName = "Large";
    bill.billItems[3].isInventoryManage = 2;
    bill.extraData.tableName = "T4";
    bill.discountType = "percentage";
    bill.discountValue = 10;
    bill.roundoffType = "-";
}

static void igst(Bill &bill)
{
    bill.partyId = 7;
    bill.partyName = "Kaveri Traders";
    bill.contactNumber = "9000000002";
    bill.address = "14 Market Road, Gandhi Nagar, Bengaluru 560009";
    // A GST number starts with the code of its state: 29 here against 27 for the business in
    // testBill.
    bill.gstNumber = "29ABCDE1234F1Z5";

    BillItem tablets = line("Paracetamol 500", 5, 20, 12, "Strip");
    // The batches have to add up to the line: 2 + 3 = 5 strips, 4.80 + 7.20 = 12 tax, 44.80 +
    // 67.20 = 112. The second has no dates, so both cases are covered.
    tablets.inovicebatch = {{{}, 1, "B-101", 2, 20, 4.8, 44.8, "Strip", "Strip", {2025, 1, 5}, {2027, 1, 4}},
                            {{}, 2, "B-102", 3, 20, 7.2, 67.2, "Strip", "Strip", {}, {}}};
    BillItem phones = line("Phone X2", 2, 4237.29, 18);
    phones.hsnCode = "8517";
    // One serial number for each of the two phones.
    phones.item = {{{}, 1, "356938035643809", {}, {}, {}}, {{}, 2, "356938035643817", {}, {}, {}}};
    bill.billItems = {tablets, phones};
    bill.extraCharges = {charge("Packing and forwarding", 120, 18), charge("Tip", 20, 0)};
    bill.discountType = "flat";
    // 10273.60 less 99.50 is 10174.10, which goes up to 10175 with a round-off of 0.90.
    bill.discountValue = 99.5;
    bill.roundoffType = "+";
    bill.note = "Deliver before noon";
}

static void large(Bill &bill)
{
    // The generators alone come to 3160493.80 with tax, a figure of ten characters.
    bill.billItems = {line("Basmati Rice Premium", 1250.75, 98.5, 5, "Kilogram"),
                      line("Refrigerator", 1, 12345, 18), line("Generator 125 kVA", 2, 1234567.89, 28)};
    bill.extraCharges = {charge("Fitting", 1000, 18), charge("Freight", 125000, 12)};
}

static void hindi(Bill &bill)
{
    bill.bussinessName = "श्री लक्ष्मी जनरल स्टोर";
    bill.bussinessCity = "पुणे";
    bill.partyId = 8;
    bill.partyName = "कृष्णा त्रिपाठी";
    bill.address = "१२, महात्मा गांधी मार्ग, शिवाजी नगर, पुणे";
    bill.extraData.tableName = "आँगन 2";
    // "Tea" is plain Latin among Hindi lines, and the pen's name is Latin but for the rupee sign,
    // so a layout meets both kinds and a mix.
    bill.billItems = {line("शुद्ध देसी घी", 1.5, 620, 5, "किलो"), line("Tea", 2, 10, 5),
                      line("रक्षाबंधन विशेष मिठाई का डिब्बा (बड़ा)", 3, 4115, 18),
                      line("Pen ₹10 pack", 12, 8.47, 18)};
    bill.extraCharges = {charge("पैकिंग", 30, 18)};
    bill.note = "धन्यवाद, फिर पधारें";
}

static void longNames(Bill &bill)
{
    // The first two names agree in their first 28 letters; cut any earlier, they look alike.
    bill.billItems = {line("Toor Dal Unpolished Premium 500 g", 1, 89.52, 5),
                      line("Toor Dal Unpolished Premium 1 kg", 2, 171.43, 5),
                      line("Amul Pure Cow Ghee", 1, 267.86, 5, "Tin"),
                      line("Stainless Steel Container 2 l", 1, 423.73, 18)};
    bill.billItems[2].variantName = "1 Litre";
    bill.extraCharges = {charge("Home delivery before noon", 50, 18)};
}

static void fiveRates(Bill &bill)
{
    bill.billItems = {line("Silver coin", 1, 1165.05, 3), line("Sugar", 2, 42.86, 5),
                      line("Butter", 1, 50, 12), line("Shampoo", 1, 152.54, 18), line("Cola", 3, 31.25, 28)};
}

static void returned(Bill &bill)
{
    // Comes first, so that the type and number set below are not part of what plain() fills.
    plain(bill);
    bill.billType = BillType::SaleReturn;
    bill.invoiceId = "SR-4";
}

static void sixtyLines(Bill &bill)
{
    for (int i = 1; i <= 60; ++i)
        bill.billItems += line(u"Article %1"_s.arg(i), 1 + i % 4, paise(7.77 * i), i <= 30 ? 5 : 12);
    bill.roundoffType = "-";
}

// The order here is the order of testBillNames(), and testBill finds its function by position in
// it.
static const QList<std::pair<QString, void (*)(Bill &)>> bills{
    {"plain", plain},          {"two rates", twoRates}, {"igst", igst},
    {"large", large},          {"hindi", hindi},        {"long names", longNames},
    {"five rates", fiveRates}, {"return", returned},    {"60 lines", sixtyLines},
    {"empty", [](Bill &) {}}};

// Expects a bill whose subtotal and tax are still zero, since it adds to them. Charges count
// towards the tax and the total but not towards the subtotal.
static void addUp(Bill &bill)
{
    double total = 0;
    for (const BillItem &item : bill.billItems) {
        bill.subtotal += paise(item.qty * item.rate);
        bill.gstAmount += item.gstAmount;
        total += item.totalAmount;
    }
    for (const ExtraCharge &charge : bill.extraCharges) {
        bill.gstAmount += charge.gstAmount;
        total += charge.amount + charge.gstAmount;
    }
    // A flat discount counts once; a percentage is taken of the subtotal, before tax and charges.
    // Rounding to paise comes before floor and ceil, or a tiny error in a sum could shift the
    // result by a whole rupee.
    total = paise(total - bill.discountValue * (bill.hasFlatDiscount() ? 1 : bill.subtotal / 100));
    const double rounded = bill.roundoffType == "+"   ? std::ceil(total)
                           : bill.roundoffType == "-" ? std::floor(total)
                                                      : total;
    bill.totalAmount = rounded;
    bill.roundoffAmount = paise(std::abs(rounded - total));
    // At most 100 is paid: the plain bill of 295 leaves 195 due, and the empty one leaves nothing.
    bill.receivedAmount = bill.paidAmount = std::min(rounded, 100.0);
    bill.balanceDueAmount = bill.dueAmount = paise(rounded - *bill.receivedAmount);
}

QStringList testBillNames()
{
    QStringList names;
    for (const auto &[name, fill] : bills)
        names += name;
    return names;
}

Bill testBill(const QString &name)
{
    Bill bill;
    bill.id = 57;
    bill.invoiceId = "INV-57";
    bill.orderId = "ORD57";
    bill.status = "1";
    bill.invoiceDate = {2025, 3, 5};
    bill.invoiceTime = "14:05:00";
    bill.isGst = 1;
    bill.partyName = "Cash";
    bill.bussinessName = "Sharma General Store";
    bill.bussinessLogo = "uploads/logo.png";
    bill.bussinessGstNumber = "27AAPFU0939F1ZV";
    bill.bussinessCity = "Pune";
    bill.contactDetails = R"([{"phone": "9000000001"}])";
    // The name must be one of the list: otherwise indexOf gives -1, which at() does not accept.
    bills.at(testBillNames().indexOf(name)).second(bill);
    // Has to follow the filling, as it reads the lines, charges, discount and rounding.
    addUp(bill);
    return bill;
}

static QImage logo()
{
    QImage picture(300, 200, QImage::Format_ARGB32);
    // Transparent around coloured shapes, so a layout for black print has to deal with both.
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setPen(QPen(Qt::darkBlue, 24));
    painter.drawEllipse(20, 20, 260, 160);
    painter.fillRect(110, 70, 80, 60, Qt::darkRed);
    painter.end();
    return picture;
}

BillOnPaper testPaper(const QString &name, bool showGst)
{
    BillOnPaper paper;
    paper.bill = testBill(name);
    paper.settings.showGst = showGst;
    paper.settings.showTerms = true;
    InvoiceSettingData &invoice = paper.settings.invoice;
    invoice.showShopLogo = invoice.showMobileNumber = invoice.showCustomerDueBalance = true;
    invoice.otherLegalDetails = {{{}, "FSSAI", "11522998000123"}};
    invoice.termsConditions = {"No return without this bill",
                               name == "hindi" ? "बिका हुआ माल वापस नहीं होगा" : "Prices are final"};
    paper.logo = logo();
    // The link carries the balance and not the total: 195.00 for the plain bill of 295.
    paper.upiLink = u"upi://pay?pa=sharma@bank&am=%1&cu=INR&tn=PaymentFor_INV-57"_s.arg(
        *paper.bill.balanceDueAmount, 0, 'f', 2);
    return paper;
}

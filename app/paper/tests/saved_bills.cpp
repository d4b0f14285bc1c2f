/*
 * Supplies the test bills together with bills that went through a server: some it already holds,
 * and two that are first sold here through the save request. All are fetched once, on first use,
 * and kept for the rest of the run. The fixed ids 10 and 11 depend on the order of the two sales.
 * A failed sign-in or sale ends the program.
 */
#include "paper/tests/saved_bills.h"
#include "bills/get_bill.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include <QJsonArray>
#include <QJsonDocument>

using namespace Qt::StringLiterals;

static QJsonObject line(int stockId, const QString &name, double quantity, double rate, double pct)
{
    return {{"stock_id", stockId},
            {"product_name", name},
            {"quantity", quantity},
            {"rate", rate},
            {"gst_pct", pct}};
}

static QJsonObject charge(const QString &name, double amount, double pct)
{
    return {{"charge_name", name}, {"amount", amount}, {"gst_pct", pct}};
}

// The lines travel as JSON text inside one form field. The fields set here replace any of the same
// name in the form.
static void sell(const QJsonArray &lines, QJsonObject form)
{
    form["bussiness_id"] = 1;
    form["bill_type"] = 1;
    form["invoice_date"] = "2025-03-05";
    form["products"] = QString::fromUtf8(QJsonDocument(lines).toJson());
    const Reply reply = await(Api::formdatarequest("save", HttpMethod::post, "bills/save", FormData(form)));
    if (!reply.succeeded()) qFatal("%s", qPrintable(reply.failure()));
}

// One of the two batches was deleted while it was on the bill.
static void sellALostBatch(int stockId)
{
    QJsonObject juice = line(stockId, "Juice", 5, 9.82, 12);
    // The batches add up to the line's quantity, 2 + 3 = 5.
    juice["batch"] = QJsonArray{QJsonObject{{"batch_number", "AR-02"}, {"qty", 2}, {"price", 9.82}},
                                QJsonObject{{"batch_number", "gone"}, {"qty", 3}, {"price", 9.82}}};
    // 5 × 9.82 with 12 % is 54.99, and the 0.01 makes it 55.
    sell({juice}, {{"party_id", 3}, {"roundoff_type", "+"}, {"roundoff_amount", 0.01}});
}

static void sellOddThings()
{
    // Holds a printer reset, a paper cut, line breaks, a tag and a %1 that a later arg() would
    // replace: a layout has to print them as mere text.
    const QString commands = u"a\033@\035V1\r\n\t<b>%1"_s;
    sell({line(9001, commands, 1, 10, 5), line(9002, u"Long name "_s.repeated(30), 125000.5, 9876.54, 0),
          line(9003, "Café ½ 😀", 0.125, 333.33, 0.25), line(9004, QString(200, 'W'), 3, 0, 18)},
         {{"party_name", commands + u" दीर्घ नाम"_s.repeated(25)},
          {"note", commands + QString(400, 'n')},
          {"extra_charges",
           QJsonArray{charge(commands, 12345678.5, 0), charge(u"Long "_s.repeated(20), 1, 0)}},
          {"discount_value", 100000000},
          {"discount_type", "flat"}});
}

static Bill negativeBill()
{
    Bill bill = testBill("plain");
    BillItem &item = bill.billItems[0];
    for (double *figure : {&item.qty, &item.gstAmount, &item.totalAmount, &bill.subtotal})
        *figure = -*figure;
    // The item turns from 236 to -236 while the charge stays at 59, which makes -177.
    bill.totalAmount = -177;
    return bill;
}

static QMap<QString, Bill> fetchBills()
{
    // Lives only as long as this function, so every bill has to be fetched before it returns.
    const StandInServer server;
    if (!signIn()) qFatal("not signed in");
    QMap<QString, Bill> bills{{"negative", negativeBill()}};
    const auto fetch = [&bills](const QString &name, int id) { bills[name] = await(getgetbill(id)).value(); };
    fetch("purchase", 1);
    fetch("sale", 2);
    fetch("return", 5);
    fetch("draft", 6);
    fetch("meal", 9);
    // Needs the sale fetched above for its stock id, and has to come before sellOddThings() to get
    // id 10.
    sellALostBatch(bills["sale"].billItems[2].stockId);
    fetch("lost batch", 10);
    sellOddThings();
    fetch("odd", 11);
    return bills;
}

static const QMap<QString, Bill> &savedBills()
{
    static const QMap<QString, Bill> bills = fetchBills();
    return bills;
}

QStringList allBillNames()
{
    return testBillNames() + savedBills().keys();
}

BillOnPaper paperOf(const QString &name, bool showGst)
{
    if (!savedBills().contains(name)) return testPaper(name, showGst);
    // The settings, logo and UPI link are those of the empty bill, so the link asks for 0.00
    // whatever the saved bill owes.
    BillOnPaper paper = testPaper("empty", showGst);
    paper.bill = savedBills()[name];
    return paper;
}

#include "shell/tests/looks.h"
#include "testing/testing.h"
#include <QJsonArray>

using namespace Qt::StringLiterals;

// Names as long as people write them, and sums as large as they get.
class LooksOfLongNamesTest : public QObject {
    Q_OBJECT
    Looks m_looks;
    const QString english = u"Shree Venkateshwara Superspecialities Wholesale and Retail Provision Store"_s;
    const QString hindi = u"श्री अन्नपूर्णा शुद्ध शाकाहारी भोजनालय एवं मिष्ठान्न भंडार (पुरानी सब्ज़ी मंडी वाले)"_s;

    void edit(const QString &table, const QJsonObject &match, const QJsonObject &values)
    {
        m_looks.server().control(u"edit"_s, {{"table", table}, {"match", match}, {"values", values}});
    }

private Q_SLOTS:
    void initTestCase()
    {
        constexpr int shop = 1, restaurant = 2;
        const QString large = u"9999999.99"_s;
        const QJsonArray unit{QJsonObject{{"unit_id", 2},
                                          {"conversion_qty", 1},
                                          {"sale_price", 9999999.99},
                                          {"purchase_price", 9999998.99},
                                          {"mrp", 9999999.99}}};

        edit(u"businesses"_s, {{"id", shop}}, {{"bussiness_name", english}, {"address_1", english}});
        edit(u"businesses"_s, {{"id", restaurant}}, {{"bussiness_name", hindi}, {"address_1", hindi}});
        edit(u"parties"_s, {{"party_name", "रमेश पाटील"}}, {{"party_name", hindi}});
        edit(u"parties"_s, {{"party_name", "Anjali Kulkarni"}}, {{"party_name", english}});
        edit(u"stock"_s, {{"product_name", "Basmati rice"}}, {{"product_name", english}, {"units", unit}});
        edit(u"stock"_s, {{"product_name", "तूर दाल"}}, {{"product_name", hindi}, {"units", unit}});
        edit(u"stock"_s, {{"product_name", "Masala dosa"}}, {{"product_name", english}, {"units", unit}});
        edit(u"stock"_s, {{"product_name", "इडली सांभर"}}, {{"product_name", hindi}});
        edit(u"tables"_s, {{"table_name", "Hall 1"}}, {{"table_name", english}});
        edit(u"tables"_s, {{"table_name", "Hall 2"}}, {{"table_name", hindi}});
        edit(u"kitchen_lines"_s, {{"product_name", "Mango lassi"}}, {{"product_name", english}});
        edit(u"bills"_s, {{"bussiness_id", shop}, {"bill_type", 1}},
             {{"invoice_date",
               QDate::currentDate().toString(Qt::ISODate)}, // for a report on the first of January
              {"party_name", english},
              {"total_amount", large},
              {"subtotal", large},
              {"balance_due_amount", large},
              {"due_amount", large}});
        edit(u"bill_rows"_s, {{"product_name", "Sugar"}},
             {{"product_name", hindi}, {"rate", large}, {"total_amount", large}});
    }
    void pages_data()
    {
        constexpr int restaurant = 2;
        Looks::tell({
            {"Long-home", {}, "recoverylist"},
            {"Long-switcher", {u"click "_s + english.toUpper()}, "changebusiness"},
            {"Long-sale",
             {"click newinvoice", "type Shree", "press Return", "type Floor", "press Return"},
             "savebill"},
            {"Long-bills", {"open AllInvoicesScreen"}, "allinvoices"},
            {"Long-bill", {"open AllInvoicesScreen", "click #SKS-*"}, "SALE INVOICE"},
            {"Long-party", {"click ledger", u"click "_s + english}, "totalnetdue"},
            {"Long-products", {"click stockin"}, "edit"},
            {"Long-report", {"click more", "click salereports"}, "reporttopproducts"},
            {"Long-floor", {"click Tables"}, "floorrunning", restaurant},
            {"Long-order", {"click Tables", "click Guest - B"}, "kotsentitems", restaurant},
            {"Long-kitchen", {"click Kitchen"}, "kitchenstart", restaurant},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfLongNamesTest)
#include "tst_looks_of_long_names.moc"

#include "bills/bill_list.h"
#include "business/categories/business_categories.h"
#include "business/common_provider.h"
#include "business/home_provider.h"
#include "business/saving/business_save.h"
#include "business/tests/till_settings.h"
#include "cart/draft/bill_draft.h"
#include "catalogue/deleting/product_deletion.h"
#include "catalogue/listing/product_list.h"
#include "catalogue/saving/stock_add.h"
#include "home/dashboard/pos_dashboard.h"
#include "odd_replies.h"
#include "parties/defaulters.h"
#include "parties/due_party_list.h"
#include "parties/party_list.h"
#include "payments/payments.h"
#include "reports/report.h"
#include "stock/menu_label_changes.h"
#include "stock/menu_labels.h"
#include "stock/name_suggestions.h"
#include "stock/stock_list.h"
#include "stock/unit_master_list.h"

// What a shop asks the server, and gets odd replies to.
class OddShopTest : public OddReplies {
    Q_OBJECT

    Report m_report;

    static int stockId(const QString &sku)
    {
        const auto found = std::ranges::find(stock->rows(), sku, &StockListDatum::sku);
        return found == stock->rows().end() ? 0 : found->stockId;
    }

    void payPartOfADue()
    {
        const InvoiceBill *bill = billList->find(2);
        if (!bill) return qWarning("no bill 2");
        payments->paymentadd({.partyId = 1,
                              .paymentMode = 1,
                              .paymentDate = u"2025-03-07"_s,
                              .shares = {{2, 1, bill->balanceDueAmount.value_or(0)}}});
    }

    void sell()
    {
        closeAll();
        panelNavProvider->push(u"NewInvoiceTab"_s);
        QVERIFY(settles());
        const QQuickItem *item = m_window->find(u"ITEMS(0)"_s);
        while (item && !item->property("draft").isValid())
            item = item->parentItem();
        if (!item) return qWarning("no draft");
        item->property("draft").value<BillDraft *>()->setBillQty(stockId(u"KIR-001"_s), 1);
        if (!m_window->click(u"Save Bill"_s)) qWarning("no button");
    }

    void editBatches()
    {
        closeAll();
        dialogs::childbottomsheet(u"AddBatchPage"_s, {{"stockId", m_batched}, {"forPurchase", true}});
        QVERIFY(settles());
        m_window->type(u"B%1"_s.arg(++m_batch));
        if (!m_window->click(u"Save"_s)) qWarning("no button");
    }
    int m_batched = 0, m_batch = 0;

private Q_SLOTS:
    void initTestCase()
    {
        arrive();
        QVERIFY(saveTillSettings({{PosSettings::PrintBill, false}, {PosSettings::AskForWalkIn, false}}));
        QVERIFY(await(stock->load()) && await(billList->load()));
        for (const StockListDatum &record : stock->rows())
            if (record.hasBatches()) m_batched = record.stockId;
    }
    void cleanup() { closeAll(); }

    void anOddReplyDoesNoHarm_data()
    {
        const DuePartyListDatum ramesh{.id = 1, .partyName = u"रमेश पाटील"_s};
        const auto account = page("RecoveryDashboard", {{"party", QVariant::fromValue(ramesh)}});
        const auto picker = page("InvoiceProductList", {{"stockType", 1}});
        const auto upi = sheet("PaymentCollection");
        const int rice = stockId(u"KIR-001"_s), cooker = stockId(u"KIR-050"_s);
        const auto ofReport = [](PageType type) { return QVariantMap{{"pageType", int(type)}}; };
        addRows({
            {"M POST bussiness/my_bussinesses", [] {}, [] { business->MyBusineesList(); }, true},
            {"M POST bussiness/business_add",
             page("InvoiceRegistrer", {{"pageType", int(PageType::POS)},
                                       {"pageName", int(PageName::BusinessEdit)},
                                       {"business", QVariant::fromValue(business->selectedBusiness())}}),
             [] { businessSave->BusinessAdd(BusinessValues::unchanged(business->selectedBusiness())); }},
            {"J POST bussiness/super_categories", page("EditBusinessCategories"),
             [] { businessCategories->super_categories(); }, true},
            {"J POST bussiness/sub_child_category", page("EditBusinessCategories"),
             [] { businessCategories->Sub_Childcategory(); }, true},
            {"J GET bussiness/billing_analytics/{business id}", [] {},
             [] { posDashboard->getposdashboard(); }, true},
            {"J GET product/stock/list", picker},
            {"J GET product/stock/imei-list", picker,
             [=] {
                 stock->model()->update(cooker, [](StockListDatum &record) { record.imei.clear(); });
                 stock->Getstock_imei_list(cooker);
             },
             true},
            {"M POST product/add-stock", picker,
             [] {
                 StockAdd(0, {{"product_name", "Soap"},
                              {"product_type", "1"},
                              {"sale_price", "10.00"},
                              {"shop_id", "1"}});
             }},
            {"M PATCH product/stock/meta", picker,
             [=] {
                 StockAdd(rice, {{"barcode", "4711"}});
             }},
            {"J PATCH product/stock/meta", [] {}, [this] { editBatches(); }},
            {"M DELETE bussiness/product/delete", picker,
             [] {
                 if (const StockListDatum last = stock->rows().last(); true) Product_Delete(last);
             }},
            {"J GET bussiness/product/list", picker, [] { productList->getproduct_list(); }, true},
            {"J GET product/autocomplete", page("PeekBottomSheet"),
             [this] {
                 reopen(page("PeekBottomSheet"));
                 QVERIFY(settles());
                 m_window->click("Product name");
                 m_window->type("Rice");
                 letTimePass();
             },
             true},
            {"J POST qelt/search", sheet("PictureSearchSheet"),
             [this] {
                 reopen(sheet("PictureSearchSheet", {{"query", "rice"}}));
             },
             true},
            {"J GET bussiness/product/unit_list", page("UnitList")},
            {"J POST bussiness_unit_mapp/upsert", page("UnitList"),
             [] {
                 unitMasterList->setUnitMap({1, 2});
             }},
            {"J GET common/gst_slabs", page("PeekBottomSheet"), [] { homeProvider->getGst_slabs(); }, true},
            {"J GET menu_labels", page("FoodCategoryAdd")},
            {"J POST menu_labels", page("FoodCategoryAdd"),
             [] { saveMenuLabel({.labelName = u"Drinks"_s}); }},
            {"J PUT menu_labels/{label id}", page("FoodCategoryAdd"),
             [] { saveMenuLabel({.id = menuLabels->rows().value(0).id, .labelName = u"Sweets"_s}); }},
            {"J DELETE menu_labels/{label id}", page("FoodCategoryAdd"),
             [] { deleteMenuLabel(menuLabels->rows().value(0).id); }},
            {"M POST bills/save", [] {}, [this] { sell(); }},
            {"J GET bills", page("AllInvoicesScreen")},
            {"J GET bills/getbill/{key}", [] {},
             [this] {
                 reopen(page("BillInvoiceScreen", {{"orderId", "ORD-000002"}}));
             },
             true},
            {"J GET bills/salereport", page("ReportPage", ofReport(PageType::SaleReport))},
            {"J GET bills/purchase/report", page("ReportPage", ofReport(PageType::PurchaseReport))},
            {"J GET bills/salereturn/report", page("ReportPage", ofReport(PageType::SaleReturnReport))},
            {"J GET bills/purchasereturn/report", [] {},
             [this] { m_report.GetPurchaseReturnReport(QDate::currentDate()); }, true},
            {"M POST bussiness/invoice_list", account, [this] { payPartOfADue(); }},
            {"M POST bussiness/party/list", page("PartyListScreen")},
            {"M POST bussiness/party/save", page("PartyListScreen"),
             [] { partyList->partysave({.partyName = u"Asha"_s, .contactNumber = u"9000000001"_s}); }},
            {"M POST bussiness/party/due-list", [] {}, [] { duePartyList->load(); }, true},
            {"J GET bills/getledger", account},
            {"J GET bills/payment/list", account},
            {"M POST bills/payment/add", account, [this] { payPartOfADue(); }},
            {"J GET common/payment_methods", page("PayRecovery", {{"partyId", 1}}),
             [] { commonProvider->paymentMethods()->load(); }, true},
            {"J GET upi_ids", upi, [] { commonProvider->upiIds()->load(); }, true},
            {"J POST upi_ids", upi,
             [n = 0]() mutable {
                 commonProvider->upiIds()->UPIAdd(u"shop%1@bank"_s.arg(QChar(u'a' + n++)));
             }},
            {"J DELETE upi_ids/{id}", upi,
             [] { commonProvider->upiIds()->DeleteUPI(commonProvider->upiIds()->rows().last().id); }},
            {"J PATCH upi_ids/{id}/default", upi,
             [] { commonProvider->upiIds()->SetUPIDefault(commonProvider->upiIds()->rows().last().id); }},
            {"J GET tessam/defaulter/market_check", account,
             [] { defaulters->check_defaltor_status(u"9876543211"_s); }, true},
        });
    }
    void anOddReplyDoesNoHarm() { tryOut(); }
};

QUORVAN_TEST(OddShopTest)
#include "tst_odd_shop.moc"

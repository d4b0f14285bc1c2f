/*
 * Lists the requests about the shop itself, its products, units, tax rates and menu labels, each
 * with the page that shows the answer and mostly an action that asks for it. tell() takes the list
 * and tryOut() plays it, both from OddReplies. Stock has to be loaded in initTestCase(), because
 * the IDs of three products are looked up while the list is being built. Later rows meet what
 * earlier ones have added, changed or deleted.
 */
#include "business/add_busines_provider.h"
#include "business/categories/business_categories.h"
#include "business/common_provider.h"
#include "business/home_provider.h"
#include "business/saving/business_save.h"
#include "catalogue/deleting/product_deletion.h"
#include "catalogue/listing/product_list.h"
#include "catalogue/saving/stock_add.h"
#include "core/pages/page_kinds.h"
#include "home/dashboard/pos_dashboard.h"
#include "shell/tests/odd_replies.h"
#include "stock/finding/name_suggestions.h"
#include "stock/menu_labels/menu_label_changes.h"
#include "stock/menu_labels/menu_labels.h"
#include "stock/stock_list.h"
#include "stock/unit_master_list.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// What the server tells a shop of itself and its products, in an odd way.
class OddShopTest : public OddReplies {
    Q_OBJECT

    static int stockId(const QString &sku)
    {
        // An SKU that is not in stock gives 0 and no failure here, so a missing product shows up
        // only in the rows that use it.
        const auto found = std::ranges::find(stock->rows(), sku, &StockListDatum::sku);
        return found == stock->rows().end() ? 0 : found->stockId;
    }

    void editBatches(int product)
    {
        reopen(sheet(u"AddBatchPage"_s, {{"stockId", product}, {"forPurchase", true}}));
        QVERIFY(comesToRest());
        // The text is typed without a click on a field, so it goes wherever the sheet has put the
        // focus; that is why rest is awaited first. The counter makes B1, B2 and so on, so each
        // save carries a new batch number.
        m_window->type(u"B%1"_s.arg(++m_batch));
        QVERIFY(m_window->click(u"Save"_s));
    }

    int m_batch = 0;

public:
    OddShopTest() : OddReplies(Shop) {}

private Q_SLOTS:
    void initTestCase()
    {
        arrive();
        // Qt runs the data function after this one, and stockId() searches the loaded rows there.
        QVERIFY(await(stock->load()));
    }
    void cleanup() { closeAll(); }

    void anOddReplyDoesNoHarm_data()
    {
        const auto picker = page("InvoiceProductList", {{"stockType", 1}});
        // Looked up once and captured by value below, so these stay the same products even when
        // rows are added or deleted meanwhile.
        const int rice = stockId(u"KIR-001"_s), paneer = stockId(u"KIR-040"_s),
                  cooker = stockId(u"KIR-050"_s);
        // The business_add row opens the form with the business selected now, but saves the one
        // selected when it runs, with its values unchanged. The delete row passes a copy of the
        // last stock row, so that its argument survives the removal of that row from the list.
        tell({
            {"M POST bussiness/my_bussinesses", [] {}, [] { business->MyBusineesList(); }},
            {"M POST bussiness/business_add",
             page("InvoiceRegistrer", {{"pageType", int(PageType::POS)},
                                       {"pageName", int(PageName::BusinessEdit)},
                                       {"business", QVariant::fromValue(business->selectedBusiness())}}),
             [] { businessSave->BusinessAdd(BusinessValues::unchanged(business->selectedBusiness())); }},
            {"J POST bussiness/super_categories", page("EditBusinessCategories"),
             [] { businessCategories->super_categories(); }},
            {"J POST bussiness/sub_child_category", page("EditBusinessCategories"),
             [] { businessCategories->Sub_Childcategory(); }},
            {"J GET bussiness/billing_analytics/{business id}", [] {},
             [] { posDashboard->getposdashboard(); }},
            {"J GET product/stock/list", picker},
            {"J GET product/stock/imei-list", picker,
             [=] {
                 // The IMEIs held for the cooker are dropped first, so the request starts from a
                 // record that has none.
                 stock->model()->update(cooker, [](StockListDatum &record) { record.imei.clear(); });
                 stock->Getstock_imei_list(cooker);
             }},
            {"M POST product/add-stock", picker,
             [] {
                 // Stock ID 0 goes with a new product and POST; the rice row passes an existing ID
                 // and is sent as PATCH.
                 StockAdd(0, {{"product_name", "Soap"},
                              {"product_type", "1"},
                              {"sale_price", "10.00"},
                              {"shop_id", "1"}});
             }},
            {"M PATCH product/stock/meta", picker, [=] { StockAdd(rice, {{"barcode", "4711"}}); }},
            {"J PATCH product/stock/meta", [] {}, [=, this] { editBatches(paneer); }},
            {"M DELETE bussiness/product/delete", picker,
             [] { Product_Delete(StockListDatum(stock->rows().last())); }},
            {"J GET bussiness/product/list", picker, [] { productList->getproduct_list(); }},
            {"J GET product/autocomplete", page("PeekBottomSheet"),
             [this] {
                 // Opened anew although the preparing step did so, because the name has to go into
                 // an empty field each time.
                 reopen(page("PeekBottomSheet"));
                 QVERIFY(comesToRest());
                 m_window->click("Product name");
                 m_window->type("Rice");
                 // Typing gives no result to wait for, so the suggestions get time to be asked for
                 // and answered.
                 letTimePass();
             }},
            {"J POST qelt/search", sheet("PictureSearchSheet"),
             [this] { reopen(sheet("PictureSearchSheet", {{"query", "rice"}})); }},
            {"J GET bussiness/product/unit_list", page("UnitList")},
            {"J POST bussiness_unit_mapp/upsert", page("UnitList"),
             [] { unitMasterList->setUnitMap({1, 2}); }},
            {"J GET common/gst_slabs", page("PeekBottomSheet"), [] { taxRates->getGst_slabs(); }},
            {"J GET menu_labels", page("FoodCategoryAdd")},
            {"J POST menu_labels", page("FoodCategoryAdd"),
             [] { saveMenuLabel({.labelName = u"Drinks"_s}); }},
            {"J PUT menu_labels/{label id}", page("FoodCategoryAdd"),
             [] { saveMenuLabel({.id = menuLabels->rows().value(0).id, .labelName = u"Sweets"_s}); }},
            {"J DELETE menu_labels/{label id}", page("FoodCategoryAdd"),
             [] { deleteMenuLabel(menuLabels->rows().value(0).id); }},
        });
    }
    void anOddReplyDoesNoHarm() { tryOut(); }
};

QUORVAN_TEST(OddShopTest)
#include "tst_odd_shop.moc"

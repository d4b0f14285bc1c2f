#include "shell/tests/looks.h"
#include "testing/testing.h"

class LooksOfProductsTest : public QObject {
    Q_OBJECT
    Looks m_looks;

private Q_SLOTS:
    void pages_data()
    {
        Looks::tell({
            {"ServiceAdd", {"click more", "click addproduct"}, "nameofproduct"},
            {"ServiceAdd-open",
             {"click stockin", "click edit", "click sectionprices", "click sectionpackaging",
              "click sectionstock"},
             "nameofproduct"},
            {"ServiceAdd-unit",
             {"click stockin", "click edit", "click Packet", "type k", "press Return", "click pricesale",
              "type 60", "click save"},
             "nameofproduct"},
            {"ServiceCategory", {"open ServiceCategory"}, "selectcategories"},
            {"UnitList", {"click more", "click Unit"}, "Unit"},
            {"DeleteProductSheet",
             {"click stockin", "sheet DeleteProductSheet {\"stockId\": 5}"},
             "deleteproductquestion"},
            {"AddBatchPage", {"click stockin", "sheet AddBatchPage {\"stockId\": 13}"}, "productbatches"},
            {"PictureSearchSheet", {R"(sheet PictureSearchSheet {"query": "rice"})"}, "searchpictures"},
            {"GenerateBarcode",
             {"click more", "click genbar", "type Neem", "press Return", "press Down", "press Return",
              "click makebarcode"},
             "labelpreview"},
            {"BarcodePreview",
             {"click more", "click genbar", "type Neem", "press Return", "click makebarcode",
              "click labelpreview"},
             "changeroleprinter"},
        });
    }
    void pages() { m_looks.look(); }
    void cleanup() { m_looks.goHome(); }
    void cleanupTestCase() { m_looks.end(); }
};

QUORVAN_TEST(LooksOfProductsTest)
#include "tst_looks_of_products.moc"

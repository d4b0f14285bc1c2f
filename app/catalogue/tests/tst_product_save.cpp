#include "business/tests/fresh_shop.h"
#include "catalogue/batches/batch_editor.h"
#include "catalogue/listing/product_list.h"
#include "catalogue/saving/saved_product.h"
#include "catalogue/saving/stock_add.h"
#include "core/formats/json_text.h"
#include "stock/stock_list.h"
#include "testing/testing.h"
#include <QImage>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

class AnyEditor : public ProductFormState {
public:
    using ProductFormState::readAgain;

private:
    void fill(const ProductRecord &) override {}
    QCoro::Task<void> save() override { co_return; }
};

class ProductSave : public QObject {
    Q_OBJECT

    static constexpr int oil = 4, paneer = 13;
    StandInServer server;

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(server, 1));
        QVERIFY(await(stock->load()));
    }

    void aSavedProductUpdatesItsRow()
    {
        QVERIFY(await(StockAdd(oil, {{"gst_percent", 18}, {"mrp", 170}, {"barcode", "77"}})).succeeded());
        QVERIFY(await(StockAdd(0, {{"product_name", "Pen"}, {"sale_price", 5}})).succeeded());
        QCOMPARE(stock->rows().first().productName, u"Pen"_s);
        const StockListDatum saved = *stock->find(oil);
        QCOMPARE(saved.gstPercent, 18.0);
        QVERIFY(await(stock->load()));
        QVERIFY(*stock->find(oil) == saved);
    }

    void whatIsEmptiedIsGoneAtOnce()
    {
        const QTemporaryDir folder;
        const QString picture = folder.filePath("oil.png");
        QVERIFY(QImage(8, 8, QImage::Format_RGB32).save(picture));
        FormData filled{{"variant_name", "Tin"}, {"sku", "T-1"}, {"barcode", "77"}, {"hsn", "1512"}};
        filled.addFile("thumbnail", picture);
        QVERIFY(await(StockAdd(oil, filled)).succeeded());
        const QString thumbnail = stock->find(oil)->thumbnail;
        QVERIFY(!thumbnail.isEmpty());

        QVERIFY(await(StockAdd(oil, {{"variant_name", ""},
                                     {"sku", ""},
                                     {"barcode", ""},
                                     {"hsn", ""},
                                     {"remove_images", jsonText(QJsonArray{thumbnail})}}))
                    .succeeded());
        const StockListDatum saved = *stock->find(oil);
        QVERIFY(await(stock->load()));
        QVERIFY(*stock->find(oil) == saved);
    }

    void whatTheReplyLacksStays()
    {
        StockListDatum expected = *stock->find(paneer);
        expected.batches.clear();
        expected.qtyOnHand = 0;
        const QJsonObject saved{{"stock", QJsonObject{{"qty", "0"}}}, {"batches", QJsonArray()}};
        takeSavedProduct(Reply(Reply::Answered, QJsonObject{{"data", saved}}), paneer);
        QVERIFY(*stock->find(paneer) == expected);
    }

    void anUnreadableRecordIsSavedAllTheSame()
    {
        server.control("spoil", {{"path", "product/stock/meta"},
                                 {"at", QJsonArray{"data", "stock", "sale_price"}},
                                 {"value", "much"}});
        QVERIFY(await(StockAdd(oil, {{"sale_price", 150}})).succeeded());
        QTRY_COMPARE(stock->find(oil)->salePrice, 150.0);
    }

    void aSavedProductCanBeEditedWhateverTheReplySays_data()
    {
        QTest::addColumn<QString>("key");
        QTest::addColumn<QJsonValue>("value");
        QTest::addRow("another product") << "product_id" << QJsonValue(oil);
        QTest::addRow("no product") << "product_id" << QJsonValue(false);
        QTest::addRow("another record") << "stock_id" << QJsonValue(-1);
        QTest::addRow("a senseless batch") << "batches" << QJsonValue(QJsonArray{false});
    }
    void aSavedProductCanBeEditedWhateverTheReplySays()
    {
        QFETCH(const QString, key);
        QFETCH(const QJsonValue, value);
        const StockListDatum before = *stock->find(paneer);
        server.control(
            "spoil",
            {{"path", "product/stock/meta"}, {"at", QJsonArray{"data", "stock", key}}, {"value", value}});
        QVERIFY(await(StockAdd(paneer, {{"barcode", "77"}})).succeeded());
        QTRY_COMPARE(stock->find(paneer)->barcode, u"77"_s);
        QCOMPARE(stock->find(paneer)->productId, before.productId);
        QVERIFY(stock->find(paneer)->batches == before.batches);
        BatchEditor editor;
        await(editor.load(paneer));
        QVERIFY(editor.isOpen());
    }

    void anEditorMayCloseWhileItReadsItsProductAgain()
    {
        auto editor = std::make_unique<AnyEditor>();
        await(editor->load(oil));
        auto reading = editor->readAgain();
        editor.reset();
        QVERIFY(await(std::move(reading)));
    }

    void theCatalogueHasEveryVariantWithItsPrice()
    {
        QVERIFY(await(StockAdd(1, {{"sale_price", "99.9"}})).succeeded());
        server.control("spoil", {{"path", "bussiness/product/list"},
                                 {"at", QJsonArray{"data", 0, "product_id"}},
                                 {"value", QJsonValue::Null}});
        QVERIFY(await(productList->getproduct_list()));
        QCOMPARE(productList->count(), stock->count());
        QCOMPARE(productList->rows().first().productId, stock->find(1)->productId);
        QCOMPARE(productList->rows().first().unitPrice, 99.9);
        const auto soap = std::ranges::find(productList->rows(), "Neem soap", &ProductListDatum::productName);
        QVERIFY(soap != productList->rows().end());
        QCOMPARE(soap->variants.size(), 2);
    }
};

QUORVAN_TEST(ProductSave)
#include "tst_product_save.moc"

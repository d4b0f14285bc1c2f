#include "business/add_busines_provider.h"
#include "business/tests/fresh_shop.h"
#include "cart/draft/bill_draft.h"
#include "cart/pieces/lines/line_texts.h"
#include "parties/party_list.h"
#include "stock/stock_list.h"
#include "testing/stand_in_server.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

// What happens to the shop's data in the middle of a bill.
class ReloadsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    static constexpr int shop = 1, restaurant = 2; // of the start data

    static StockListDatum product(const QString &sku)
    {
        return *std::ranges::find(stock->rows(), sku, &StockListDatum::sku);
    }
    static int oil() { return product(u"KIR-004"_s).stockId; } // 145 a bottle, bought for 128, with 5 % in it

    // Two bottles, two boxes of juice at a typed price, and a cooker.
    static void fill(BillDraft &draft)
    {
        const StockListDatum juice = product(u"KIR-060"_s);
        draft.setBillQty(oil(), 2);
        draft.setBatchQty(juice.stockId, juice.batches[0].batchId, 2, juice.units[1].unitId);
        draft.updateBatchSalePrice(juice.stockId, juice.batches[0].batchId, u"110"_s);
        draft.addSerial(product(u"KIR-050"_s).stockId, u"PC3L26002"_s);
        QCOMPARE(draft.itemSubtotal(), 290 + 220 + 1450);
    }

private Q_SLOTS:
    void init()
    {
        QVERIFY(openFreshShop(m_server, shop));
        QVERIFY(await(stock->load()));
    }

    void noReloadTouchesTheBill()
    {
        BillDraft draft;
        fill(draft);
        const QList<DraftLine> before = draft.billItems();
        QSignalSpy changes(&draft, &BillDraft::lineChanged);

        m_server.control(u"fail"_s, {{u"path"_s, u"product/stock/list"_s}, {u"status"_s, 500}});
        QVERIFY(!await(stock->load()));
        stock->refresh();
        QVERIFY(await(stock->load()));
        QVERIFY(draft.billItems() == before);
        QCOMPARE(changes.size(), 0);

        m_server.pause();
        stock->refresh();
        QVERIFY(draft.updateqty(oil(), true));
        QVERIFY(draft.updateqty(product(u"KIR-001"_s).stockId, true));
        m_server.resume();
        QTRY_VERIFY(stock->complete());
        QCOMPARE(draft.itemSubtotal(), 435 + 120 + 220 + 1450);
    }

    void aCustomerOfAnotherStateChosenAfterTheGoodsPaysIgst()
    {
        BillDraft draft;
        draft.setBillQty(oil(), 2);
        const auto taxes = [&draft] {
            return LineTexts::taxesOf(draft.billItems().first(), draft.selectedParty());
        };
        QCOMPARE(taxes(), u"(CGST 2.50%)  ₹6.91 + (SGST 2.50%)  ₹6.90"_s);
        draft.setSelectedParty({.id = 3, .gstNumber = u"24AAACG5678K1Z2"_s});
        QCOMPARE(taxes(), u"(IGST 5.00%)  ₹13.81"_s);
    }

    void aRepricedProductKeepsItsPriceOnThisBill()
    {
        BillDraft draft;
        draft.setBillQty(oil(), 2);
        m_server.control(u"change_product"_s,
                         {{u"stock_id"_s, oil()}, {u"sale_price"_s, 160}, {u"gst_percent"_s, 18}});
        QVERIFY(await(stock->load()));

        draft.updateqty(oil(), true);
        QCOMPARE(draft.itemSubtotal(), 3 * 145);
        QCOMPARE(draft.billItems()[0].record().gstPercent, 5);

        BillDraft next;
        next.updateqty(oil(), true);
        QCOMPARE(next.itemSubtotal(), 160);
        QCOMPARE(next.billItems()[0].record().gstPercent, 18);
    }

    // Whoever sees a wrong price on the bill takes the line off, mends the price, and picks the product
    // again.
    void aProductPickedAgainHasItsNewPrice()
    {
        BillDraft draft;
        draft.setBillQty(oil(), 1);
        draft.updateSalePrice(oil(), u"140"_s);
        draft.removeItemByProductId(oil());
        QVERIFY(await(stock->load()));
        draft.updateqty(oil(), true);
        QCOMPARE(draft.itemSubtotal(), 140);

        draft.removeItemByProductId(oil());
        m_server.control(u"change_product"_s,
                         {{u"stock_id"_s, oil()}, {u"sale_price"_s, 160}, {u"gst_percent"_s, 18}});
        QVERIFY(await(stock->load()));
        draft.updateqty(oil(), true);
        QCOMPARE(draft.itemSubtotal(), 160);
        QCOMPARE(draft.billItems()[0].record().gstPercent, 18);
    }

    void deletedProductsStayOnTheBill()
    {
        BillDraft draft;
        fill(draft);
        const QList<DraftLine> lines = draft.billItems();
        for (const DraftLine &line : lines)
            m_server.control(u"remove_product"_s, {{u"stock_id"_s, line.stockId}});
        QVERIFY(await(stock->load()));
        QTRY_VERIFY(!stock->find(lines[0].stockId));
        QVERIFY(draft.billItems() == lines);

        draft.updateqty(lines[0].stockId, true);
        draft.addSerial(lines[1].stockId, u"PC3L26003"_s);
        draft.changeBatchQty(lines[2].stockId, lines[2].batches()[0].batchId(), 1);
        QCOMPARE(draft.itemSubtotal(), 435 + 2900 + 330);
    }

    void aSaleAndAPurchaseSideBySide()
    {
        BillDraft sale;
        fill(sale);
        BillDraft purchase(BillType::Purchase);
        QVERIFY(purchase.billItems().isEmpty());
        purchase.setBillQty(oil(), 10);
        QCOMPARE(purchase.itemSubtotal(), 1280);
        QCOMPARE(sale.itemSubtotal(), 1960);
    }

    void anEditedPartyChangesEveryBillThatHasIt()
    {
        QVERIFY(await(partyList->load()));
        BillDraft sale, purchase(BillType::Purchase), other;
        PartyListDatum party = *partyList->find(2);
        sale.setSelectedParty(party);
        purchase.setSelectedParty(party);
        party.partyName = u"इमरान भाई"_s;
        QVERIFY(await(partyList->partysave(party)).accepted);
        QVERIFY(await(partyList->partysave({.partyName = u"Meena"_s})).accepted);
        QCOMPARE(sale.selectedParty(), party);
        QCOMPARE(purchase.selectedParty(), party);
        QCOMPARE(other.selectedParty(), PartyListDatum::walkIn());
    }

    void anotherBusinessHasNothingForThisBill()
    {
        BillDraft draft;
        fill(draft);
        business->setSelectedBusiness(restaurant);
        QVERIFY(await(stock->load()));
        QVERIFY(!draft.updateqty(stock->rows()[0].stockId, true));
        QCOMPARE(draft.businessId(), shop);
        QCOMPARE(draft.itemSubtotal(), 1960);
    }
};

QUORVAN_TEST(ReloadsTest)
#include "tst_reloads.moc"

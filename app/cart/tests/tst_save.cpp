#include "bills/get_bill.h"
#include "business/common_provider.h"
#include "business/pos_updates.h"
#include "cart/save/bill_form.h"
#include "cart/save/product_rows.h"
#include "cart/save/savable.h"
#include "cart/tests/closing.h"
#include "dialogs/tests/snack_bars.h"
#include "parties/due_party_list.h"
#include "server/live/chat_user_list_provider.h"
#include <QSignalSpy>
#include <QTemporaryFile>

// What the server is sent, and what follows from a saved bill.
class SaveTest : public Closing {
    Q_OBJECT

    static StockListDatum product(const QString &sku)
    {
        return *std::ranges::find(stock->rows(), sku, &StockListDatum::sku);
    }
    static StockListDatum oilNow() { return product(u"KIR-004"_s); } // 46 at 145
    static StockListDatum juice() { return product(u"KIR-060"_s); }
    static StockListDatum cooker() { return product(u"KIR-050"_s); }
    static StockListDatum delivery() { return product(u"KIR-030"_s); } // its stock is not kept

    static double dueOf(int party)
    {
        return duePartyList->find(party) ? duePartyList->find(party)->totalDue.value_or(0) : 0;
    }

    void save(BillEditor *bill, const BillTerms &terms)
    {
        const QPointer closed = closedBills->close(bill, terms);
        QTRY_VERIFY(!closed);
    }
    void sellOil()
    {
        const QPointer closed = close(write());
        QTRY_VERIFY(!closed);
    }
    QJsonObject lastSave() { return m_server.lastReceived(path); }

private Q_SLOTS:
    void init()
    {
        openShop();
        QVERIFY(await(duePartyList->load()));
    }

    void aSaleArrivesAndAllFollows()
    {
        const StockListDatum before = juice();
        WrittenBill *bill = write();
        BillDraft *draft = bill->draft();
        draft->setSelectedParty({.id = imran});
        draft->setBatchQty(before.stockId, before.batches[0].batchId, 2, before.units[1].unitId);
        draft->setBatchQty(before.stockId, before.batches[1].batchId, 3, before.units[0].unitId);
        draft->addSerial(cooker().stockId, u"PC3L26002"_s);
        draft->setBillQty(delivery().stockId, 1);
        draft->additionalCharges()->add(u"Packing"_s, u"7"_s);
        const QJsonArray rows = productsForApi(*draft);
        const double due = dueOf(imran);
        const int stockLoads = m_server.requests(u"product/stock/list"_s);

        save(bill, {.totalAmount = 2050, .receivedAmount = 50});
        const QString sent = lastSave()[u"fields"][u"products"].toString();
        QCOMPARE(QJsonDocument::fromJson(sent.toUtf8()).array(), rows);
        QCOMPARE(rows.last()[u"quantity"], u"5"_s);
        QCOMPARE(rows.last()[u"stock_reduce_qty"], 27);
        QCOMPARE(openPages(), u"BillInvoiceScreen"_s);
        QCOMPARE(panelNavProvider->current()->properties(),
                 (QVariantMap{{"orderId", QString::number(nextBill)},
                              {"fromCreate", true},
                              {"autoPrint", true},
                              {"paymentMode", int(PaymentMethodResult::Cash)},
                              {"amountDue", "2000.00"}}));
        QVERIFY(!openDialogs->waiting() && m_said.isEmpty());
        QTRY_VERIFY(billList->find(nextBill));
        QCOMPARE(billList->rows().size(), billsOfShop + 1);
        QCOMPARE(billList->find(nextBill)->invoiceId, u"SKS-5"_s);
        QTRY_COMPARE(dueOf(imran), due + 2000);

        const auto saved = await(getgetbill(QString::number(nextBill)));
        QList<double> amounts;
        for (const BillItem &item : saved->billItems)
            amounts += item.totalAmount;
        std::ranges::sort(amounts);
        QCOMPARE(amounts, (QList<double>{30, 33, 240, 290, 1450}));

        // Without a reload, the stock here is what the server has.
        const auto figures = [] {
            return QList<double>{oilNow().qtyOnHand,
                                 delivery().qtyOnHand,
                                 juice().qtyOnHand,
                                 double(juice().batches[0].qtyRemaining),
                                 double(juice().batches[1].qtyRemaining),
                                 cooker().qtyOnHand,
                                 double(std::ranges::count_if(cooker().imei, &ImeiDatum::isSold))};
        };
        const QList<double> followed = figures();
        QCOMPARE(juice().qtyOnHand, before.qtyOnHand - 27);
        QCOMPARE(m_server.requests(u"product/stock/list"_s), stockLoads);
        QVERIFY(await(stock->load()));
        QCOMPARE(followed, figures());
    }

    void theServerGetsEveryFieldOfTheForm()
    {
        WrittenBill *bill = write();
        bill->draft()->additionalCharges()->add(u"ढुलाई"_s, u"50"_s);
        BillTerms terms = bill->terms();
        terms.totalAmount = 328;
        terms.discount = 12.5;
        terms.roundOffType = BillTerms::RoundOff::Add;
        terms.roundOffAmount = 0.5;
        terms.invoiceDate = QDate::currentDate();
        terms.note = u"\"Fresh\" & 100 %\nकल तक"_s;
        const FormData form = billForm(*bill->draft(), terms, false, terms.closedAt);
        save(bill, terms);

        QJsonObject made, received = lastSave().value(u"fields").toObject();
        const QJsonObject charge = received.take(u"extra_charges")[0].toObject(); // the server has nested it
        for (const QString &key : charge.keys())
            received.insert(u"extra_charges[0][%1]"_s.arg(key), charge[key]);
        for (const auto &[name, text] : form.fields())
            made.insert(name, text);
        QCOMPARE(received, made);
    }

    void theBillOpensWhateverNamesIt_data()
    {
        QTest::addColumn<QJsonValue>("data");
        QTest::addColumn<QString>("opened");
        QTest::newRow("its id") << QJsonValue(57) << u"57"_s;
        QTest::newRow("a record") << QJsonValue(QJsonObject{{"id", 57}, {"order_id", "ORD-57"}}) << u"57"_s;
        QTest::newRow("a record without an order") << QJsonValue(QJsonObject{{"id", 57}}) << u"57"_s;
        QTest::newRow("an order") << QJsonValue(QJsonObject{{"order_id", "ORD-57"}}) << u"ORD-57"_s;
    }

    void theBillOpensWhateverNamesIt()
    {
        QFETCH(QJsonValue, data);
        fail(200, {{"body", QJsonObject{{"status", true}, {"data", data}}}});
        sellOil();
        QCOMPARE(openPages(), u"BillInvoiceScreen"_s);
        QTEST(panelNavProvider->current()->properties()[u"orderId"_s].toString(), "opened");
    }

    void aPurchaseAndAReturnReloadTheStock()
    {
        const double bottles = oilNow().qtyOnHand, due = dueOf(wholesaler);
        QTemporaryFile paper(QDir::tempPath() + u"/XXXXXX.pdf"_s);
        QVERIFY(paper.open() && paper.write("%PDF-1.4") && paper.flush());
        WrittenBill *purchase = write(10, BillType::Purchase);
        purchase->draft()->addSerial(cooker().stockId, u"NEW-1"_s);
        const Batch batch = juice().batches[0];
        purchase->draft()->setBatchQty(juice().stockId, batch.batchId, 20, juice().units[1].unitId);
        save(purchase, {.totalAmount = 2460, .invoiceNumber = u"G/7"_s, .attachment = paper.fileName()});
        QCOMPARE(lastSave().value(u"files")[u"document_image"][0], QFileInfo(paper).fileName());
        QTRY_COMPARE(oilNow().qtyOnHand, bottles + 10);
        QVERIFY(std::ranges::count(cooker().imei, u"NEW-1"_s, &ImeiDatum::imeiNumber));
        QCOMPARE(juice().batches[0].qtyRemaining, batch.qtyRemaining + 240);
        QTRY_COMPARE(dueOf(wholesaler), due + 2460);

        WrittenBill *sale = write();
        const QJsonArray rows = productsForApi(*sale->draft());
        save(sale, sale->terms());
        QTRY_VERIFY(billList->find(nextBill + 1));
        save(write(0, BillType::SaleReturn), {.totalAmount = 290,
                                              .paymentStatus = u"cash"_s,
                                              .refBillId = nextBill + 1,
                                              .orderId = billList->find(nextBill + 1)->orderId,
                                              .productsOverride = rows});
        QTRY_COMPARE(oilNow().qtyOnHand, bottles + 10);
        QTRY_VERIFY(billList->find(nextBill + 1)->returnStatus);
        QCOMPARE(openPages(), u"BillInvoiceScreen"_s); // three bills leave no more pages than one
        QCOMPARE(panelNavProvider->current()->properties()[u"amountDue"_s], u"290.00"_s);
    }

    void theAccountsDevicesAreTold()
    {
        static bool isHeard = false;
        PosUpdates::onReload([] { isHeard = true; }, {u"invoice_update"_s});
        liveChannel->initializeSocket();
        sellOil();
        QTRY_VERIFY(isHeard);
    }

    void theTabInTheListingStaysAndIsToldToBeginAnew()
    {
        Pages::add(u"NewInvoiceListing"_s, QUrl(u"qrc:/unseen.qml"_s));
        panelNavProvider->push(u"NewInvoiceListing"_s);
        auto *bill = closedBills->editorOn(panelNavProvider->current(), {}, new WrittenBill(BillType::Sale));
        const QSignalSpy closed(bill, &BillEditor::closed);
        bill->draft()->setBillQty(oil, 1);
        save(bill, bill->terms());
        QCOMPARE(closed.size(), 1);
        QCOMPARE(openPages(), u"NewInvoiceListing BillInvoiceScreen"_s);
    }

    void anIncompleteBillIsNotSavable()
    {
        BillDraft draft(BillType::Purchase);
        const auto refusal = [&] {
            return isSavable(draft) ? QString() : (takeSnackBars() << std::exchange(m_said, {})).join(u'|');
        };
        QCOMPARE(refusal(), u"Please add at least one item"_s);
        draft.setBillQty(oil, 1);
        const int charge = draft.additionalCharges()->add(u" "_s, u"5"_s);
        QCOMPARE(refusal(), u"Please enter charge name"_s);
        draft.additionalCharges()->setAmountText(charge, {});
        QCOMPARE(refusal(), u"Please select a Party"_s);
        draft.setDefaultCashParty();
        QVERIFY(isSavable(draft));
    }

    void aSaleIsTakenOffTheStockOnceAlsoIfThatWasReadMeanwhile()
    {
        const double bottles = oilNow().qtyOnHand;
        holdAnswer(true);
        WrittenBill *bill = write();
        const QPointer closed = close(bill);
        QTRY_COMPARE(tries(), 1);
        QVERIFY(!bill->draft()->updateqty(oil, true));
        QVERIFY(await(stock->load())); // which has the sale already
        holdAnswer(false);
        QTRY_VERIFY(!closed);
        QCOMPARE(tries(), 1);
        QCOMPARE(oilNow().qtyOnHand, bottles - 2);
    }

    void anOlderStockAnswerDoesNotUndoTheSale_data()
    {
        QTest::addColumn<bool>("hasTheFirst");
        QTest::newRow("of before both sales") << false;
        QTest::newRow("of between them") << true;
    }
    void anOlderStockAnswerDoesNotUndoTheSale()
    {
        QFETCH(bool, hasTheFirst);
        const QString list = u"product/stock/list"_s;
        const double bottles = oilNow().qtyOnHand;
        const int loads = m_server.requests(list);
        holdAnswer(true);
        QPointer<ClosedBill> first;
        const auto sell = [&] {
            first = close(write());
            return QTest::qWaitFor([&] { return tries() == 1; });
        };
        QVERIFY(!hasTheFirst || sell());
        m_server.control(u"delay"_s, {{u"path"_s, list}, {u"ms"_s, 60'000}});
        stock->refresh();
        QTRY_COMPARE(m_server.requests(list), loads + 1);
        QVERIFY(hasTheFirst || sell());
        holdAnswer(false);
        QTRY_VERIFY(!first);
        sellOil();
        QCOMPARE(oilNow().qtyOnHand, bottles - 4);

        m_server.control(u"delay"_s, {{u"path"_s, list}, {u"ms"_s, 0}});
        QTRY_VERIFY(stock->complete());
        QCoreApplication::sendPostedEvents();
        QVERIFY(stock->complete()); // there is no need to load it again
        QCOMPARE(m_server.requests(list), loads + 2);
        QCOMPARE(oilNow().qtyOnHand, bottles - 4);
    }

    void upiIdsAreKnownBeforeAUpiSale_data()
    {
        QTest::addColumn<int>("where");
        QTest::addColumn<bool>("idsCome");
        QTest::addColumn<QString>("received");
        QTest::newRow("has some") << shop << true << "0";
        QTest::newRow("has none") << restaurant << true << "90.00";
        QTest::newRow("unknown") << restaurant << false << "0";
    }
    void upiIdsAreKnownBeforeAUpiSale()
    {
        QFETCH(int, where);
        QFETCH(bool, idsCome);
        business->setSelectedBusiness(where);
        QVERIFY(await(stock->load()) && !tillSettings->upiIds()->wasLoaded());
        if (!idsCome) m_server.control(u"fail"_s, {{u"path"_s, u"upi_ids"_s}, {u"status"_s, 500}});
        save(write(1, BillType::Sale, stock->rows().first().stockId),
             {.totalAmount = 90, .paymentMode = PaymentMethodResult::Upi, .receivedAmount = 90});
        QTEST(lastSave()[u"fields"][u"received_amount"].toString(), "received");
    }

    void aSaleByUpiIsPaidToTheIdOfNow_data()
    {
        QTest::addColumn<bool>("isLost");
        QTest::newRow("answered") << false;
        QTest::newRow("found without an answer") << true;
    }
    void aSaleByUpiIsPaidToTheIdOfNow()
    {
        QFETCH(bool, isLost);
        UpiIds *ids = tillSettings->upiIds();
        QVERIFY(await(ids->UPIList()));
        WrittenBill *bill = write();
        BillTerms terms = bill->terms();
        terms.paymentMode = PaymentMethodResult::Upi;
        if (isLost) fail(0);
        await(Api::request(u"another till"_s, HttpMethod::patch, ApiEndPoints::SetUPIDefault(2)));
        const QPointer closed = closedBills->close(bill, terms);
        if (isLost) {
            QTRY_VERIFY(closedBills->isAway());
            closed->answer(true); // it is tried now
            QTRY_VERIFY(closed->needsUser());
            closed->answer(true);
        }
        QTRY_VERIFY(!closed);
        await(ids->haveCome());
        QCOMPARE(ids->payee(), u"9876543210@upi"_s);
    }
};

QUORVAN_TEST(SaveTest)
#include "tst_save.moc"

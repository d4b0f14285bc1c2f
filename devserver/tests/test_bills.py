import json

from devserver.tests.shop import Device, ShopTest

RICE, OIL, DELIVERY, COOKER, JUICE, CHOLE = 1, 4, 12, 14, 25, 26  # stock ids of the start data
PIECE, BOX = 1, 6
RAMESH, IMRAN, WHOLESALER = 1, 2, 3


def line(stock_id, quantity, price, tax=0, **more):
    return {"stock_id": stock_id, "quantity": str(quantity), "product_name": f"Product {stock_id}",
            "rate": price - price * tax / (tax + 100), "gst_pct": tax, **more}


def batch(id, number, qty, unit, price, **more):
    return {"batch_id": id, "batch_number": number, "qty": qty, "unit": unit, "price": price / 1.12, **more}


def cookers(*numbers):
    return line(COOKER, len(numbers), 1450, 12, imei_items=[{"imei_id": "", "imei_number": text} for text in numbers])


BOXES_AND_PIECES = line(JUICE, 5, 54.6, 12, unit_id=PIECE, stock_reduce_qty=27, batch=[
    batch(4, "AR-01", 2, "BOX", 120, unit_id=BOX, base_qty=24), batch(5, "AR-02", 3, "PCS", 11, unit_id=PIECE, base_qty=3)])


def pick(record, *keys):
    return [record[key] for key in keys]


class Bills(ShopTest):
    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()

    async def send(self, *lines, **form):
        form = {"bussiness_id": 1, "bill_type": 1, "is_gst": 1, "status": 1, "products": json.dumps(lines), **form}
        return (await self.till.call("M POST bills/save", **form))[1]

    async def save(self, *lines, **form):
        body = await self.send(*lines, **form)
        self.assertIs(body["status"], True, body)
        return await self.bill(body["data"])

    async def bill(self, key):
        return (await self.till.data(f"J GET bills/getbill/{key}"))["bill"]

    async def bills(self, **asked):
        return (await self.till.data("J GET bills", business_id=1, **asked))["bills"]

    async def stock(self):
        return {row["stock_id"]: row for row in (await self.till.data("J GET product/stock/list", shop_id=1))["data"]}

    async def on_hand(self):
        """Of oil, of each batch of juice, and the cookers' numbers."""
        stock = await self.stock()
        numbers = (await self.till.data("J GET product/stock/imei-list", stock_id=COOKER))["data"]
        batches = [batch["qty_remaining"] for batch in stock[JUICE]["batches"]]
        self.assertEqual([stock[id]["qty_on_hand"] for id in (JUICE, COOKER)], [str(sum(batches)), str(len(numbers))])
        return stock[OIL]["qty_on_hand"], batches, [piece["imei_number"][-3:] for piece in numbers]

    async def dues(self):
        parties = await self.till.data("M POST bussiness/party/due-list", bussiness_id=1)
        return {party["id"]: party["total_due"] for party in parties}

    async def test_a_sale_and_its_return(self):
        sale = await self.save(
            BOXES_AND_PIECES, line(OIL, 3, 1680, 5, unit_id=BOX, stock_reduce_qty=36), line(DELIVERY, 1, 30, 18),
            cookers("PC3L26001", "PC3L26002", "UNKNOWN"), party_id=IMRAN, received_amount="693", payment_mode=1)
        self.assertEqual([pick(row, "qty", "unit_short_name", "total_amount", "batch_id", "imei_status")
                          for row in sale["bill_items"]], [
            ["2.00", "BOX", "240.00", 4, None], ["3.00", "PCS", "33.00", 5, None], ["3.00", "BOX", "5040.00", None, None],
            ["1.00", "SRV", "30.00", None, None], *[["1.00", "PCS", "1450.00", None, status] for status in ("sold", "sold", None)]])
        self.assertEqual(pick(sale, "invoice_prefix", "invoice_id", "total_amount", "party_user_id"), ["SKS-", 5, "9693.00", 2])
        self.assertEqual(await self.on_hand(), ("10", [24, 33], ["003", "004"]))
        stock = await self.stock()
        self.assertEqual([stock[OIL]["is_low_stock"], stock[DELIVERY]["qty_on_hand"]], [1, "0"])
        self.assertEqual((await self.dues())[IMRAN], "9000.00")

        back = [line(JUICE, 1, 120, 12, batch=[batch(4, "AR-01", 1, "BOX", 120)]), line(OIL, 1, 1680, 5),
                line(DELIVERY, 0, 30, 18), cookers("PC3L26002")]
        form = {"bill_type": 2, "party_id": IMRAN, "ref_bill_id": sale["id"], "order_id": sale["order_id"],
                "payment_mode": 1, "payment_status": "upi"}
        note = await self.save(*back, **form)
        self.assertEqual(pick(note, "invoice_prefix", "invoice_id", "ref_bill_id", "payment_status"), ["SR-", 2, sale["id"], "paid"])
        self.assertEqual([pick(payment, "amount", "payment_mode", "transaction_type") for payment in note["payments"]],
                         [["3250.00", "UPI", "debit"]])
        self.assertEqual(await self.on_hand(), ("22", [36, 33], ["002", "003", "004"]))
        self.assertEqual([pick(bill, "order_id", "return_status") for bill in (await self.bills())[:2]],
                         [["ORD-000011", None], ["ORD-000010", 1]])
        self.assertEqual((await self.send(*back, **form))["message"], "This bill was already returned")

    async def test_the_rate_tells_which_plate_comes_back(self):
        note = await self.save(line(CHOLE, 1, 120, 5), bussiness_id=2, bill_type=2, ref_bill_id=9, payment_status="due")
        self.assertEqual([note["bill_items"][0]["unit_name"], note["due_amount"]], ["Plate", "120.00"])

    async def test_goods_without_a_stock_id_come_back_by_their_name(self):
        tea, rice = ({**line(None, quantity, 50), "product_name": name} for name, quantity in [("Tea", 1), ("Rice", 3)])
        sale = await self.save(tea, rice)
        refusal = await self.send({**tea, "quantity": "2"}, bill_type=2, ref_bill_id=sale["id"])
        self.assertEqual(refusal["message"], "More of Tea is returned than was sold")

    async def test_a_purchase_with_its_attachment(self):
        paper = b"%PDF-1.4\r\n" + bytes(range(256)) * 1000
        bill = await self.save(
            line(OIL, 3, 1500, 5, unit_id=BOX, stock_reduce_qty=36), cookers("NEW-777", "PC3L25001"),
            line(JUICE, 3, 0, 12, batch=[batch(5, "AR-02", 2, "PCS", 8, unit_id=PIECE, base_qty=2),
                                         batch("", "AR-03", 1, "BOX", 90, unit_id=BOX, base_qty=12)]),
            bill_type=3, party_id=WHOLESALER, payment_status="due", invoice_number="GWT/2300",
            document_image=("बिल.pdf", paper))
        self.assertEqual(pick(bill, "invoice_id", "invoice_number", "due_amount", "cgst", "igst", "party_state"),
                         [2, "GWT/2300", "7506.00", "0.00", bill["gst_amount"], "Gujarat"])
        self.assertEqual(await self.on_hand(), ("82", [48, 38, 12], ["001", "002", "003", "004", "001", "777"]))
        new = (await self.stock())[JUICE]["batches"][2]
        self.assertEqual(pick(new, "batch_id", "purchase_price"), [bill["bill_items"][-1]["batch_id"], 7.5])
        self.assertEqual((await self.dues())[WHOLESALER], "12168.00")
        async with self.http.get(self.root + bill["document_image"]) as response:
            self.assertEqual(await response.read(), paper)

    async def test_party_and_money(self):
        charge = {"extra_charges[0][charge_name]": "Packing", "extra_charges[0][amount]": "50.0",
                  "extra_charges[0][gst_pct]": "18.0"}
        for form, expected in [
            ({"party_id": 0, "received_amount": 1000}, {"party_name": None, "paid_amount": "500.00", "payment_status": "paid"}),
            ({"party_name": "Ramesh", "party_mobileno": "9822012345", "payment_status": "cash"},
             {"party_id": RAMESH, "party_name": "रमेश पाटील", "payment_status": "due", "payments": []}),
            ({"party_name": "गीता", "party_mobileno": "9765098765"}, {"party_id": 0, "party_name": "गीता"}),
            ({"payment_mode": 2, "payment_status": "due", "received_amount": 200},
             {"received_amount": "200.00", "balance_due_amount": "300.00", "payment_status": "partial"}),
            ({**charge, "discount_value": "12.50", "roundoff_type": "-", "roundoff_amount": "0.50"},
             {"total_amount": "546.00", "subtotal": "476.19", "gst_amount": "32.81", "cgst": "16.41", "sgst": "16.40"}),
            ({"total_amount": "499.00"}, {"total_amount": "499.00"}),
            ({"discount_value": 600}, {"total_amount": "0.00", "payment_status": "paid"}),
        ]:
            with self.subTest(form):
                bill = await self.save(line(RICE, 4, 125, 5), **form)
                self.assertEqual({key: bill[key] for key in expected}, expected)

    async def test_returns_on_credit_lower_what_is_owed(self):
        async def open_amounts(*bills):
            return [float((await self.bill(bill["id"]))["due_amount"]) for bill in bills]

        async def sell(amount, **form):
            return await self.save(line(RICE, amount / 50, 50), party_id=IMRAN, **form)

        async def take_back(amount, sale, **form):
            return await self.save(line(RICE, amount / 50, 50), bill_type=2, ref_bill_id=sale["id"],
                                   **{"party_id": IMRAN, "payment_status": "due", **form})

        old, newer, newest = await sell(100, invoice_date="2025-03-05"), await sell(200), await sell(300)
        back = await take_back(250, newest)  # of the returned bill there is enough
        self.assertEqual(await open_amounts(old, newer, newest, back), [100, 200, 50, 0])
        back = await take_back(200, newer, payment_status="cash")  # is refunded
        self.assertEqual(await open_amounts(old, newer, newest, back), [100, 200, 50, 0])
        paid = await sell(500, received_amount=500)
        back = await take_back(400, paid)  # the oldest first, and 50 are left
        self.assertEqual(await open_amounts(old, newer, newest, back), [0, 0, 0, 50])
        next_one = await sell(100, received_amount=20)
        self.assertEqual(await open_amounts(next_one, back), [30, 0])
        self.assertEqual([pick(bill, "paid_amount", "payment_status") for bill in (await self.bills())[:2]],
                         [["20.00", "partial"], ["0.00", "paid"]])

        walk_in = {"party_id": 0}
        one, other = [await self.save(line(RICE, 2, 50), **walk_in) for _ in range(2)]
        back = await take_back(100, one, **walk_in)
        self.assertEqual(await open_amounts(one, other, back), [0, 100, 0])
        paid = await self.save(line(RICE, 2, 50), received_amount=100, **walk_in)
        back = await take_back(100, paid, **walk_in)
        self.assertEqual(await open_amounts(other, back), [100, 100])

    async def test_a_refused_bill_leaves_no_trace(self):
        async def everything():
            return [await self.stock(), await self.bills(), await self.dues(),
                    await self.till.data("J GET invoice-settings", bussiness_id=1)]

        before, good = await everything(), [BOXES_AND_PIECES, line(RICE, 1, 120), cookers("PC3L26001")]
        for lines, form, message in [
            ([*good, cookers("PC3L25001")], {}, "already sold"),
            ([*good, cookers("PC3L26001")], {}, "already sold"),
            (good, {"received_amount": 5, "payment_mode": 99}, "payment method"),
            (good, {"total_amount": "nan"}, "total_amount"),
            (good, {"party_id": 5}, "another business"),
            (good, {"invoice_date": "30/06/2026"}, "invoice_date"),
            ([*good, line(CHOLE, 1, 70)], {}, "another business"),
            ([line(RICE, -1, 120)], {}, "quantity"),
            ([line(RICE, 0, 120)], {}, "at least one"),
            ([], {"products": "[{"}, "products"),
            ([line(RICE, 3, 120, 5)] * 2, {"bill_type": 2, "ref_bill_id": 3}, "More of"),
            ([cookers("PC3L25001", "PC3L26001")], {"bill_type": 2, "ref_bill_id": 2}, "not on the original"),
            ([line(OIL, 1, 1680, 5)], {"bill_type": 2, "ref_bill_id": 6}, "original bill"),
        ]:
            with self.subTest(message):
                body = await self.send(*lines, **{"party_id": RAMESH, **form})
                self.assertIs(body["status"], False)
                self.assertIn(message, body["message"])
                self.assertEqual(await everything(), before)

    async def test_a_product_that_was_deleted_meanwhile_is_billed(self):
        await self.control("remove_product", stock_id=JUICE)
        bill = await self.save(BOXES_AND_PIECES)
        self.assertEqual([pick(row, "stock_id", "batch_number", "unit_name", "total_amount") for row in bill["bill_items"]],
                         [[JUICE, "AR-01", "Box", "240.00"], [JUICE, "AR-02", "Piece", "33.00"]])

    async def test_the_first_sale_number_can_be_chosen_until_the_first_sale(self):
        for wanted, given in [("100", 100), ("500", 101)]:
            await self.till.data("J POST invoice-settings/upsert", bussiness_id="3", sale_counter=wanted, sale_prefix="M/")
            bill = await self.save(line(None, 1, 10), bussiness_id=3)
            self.assertEqual(pick(bill, "invoice_prefix", "invoice_id"), ["M/", given])

    async def test_lists(self):
        for asked, expected in [
            ({"bill_type": "2,3"}, [(5, "1"), (1, "1")]),
            ({"bill_type": "1"}, [(8, "1"), (7, "3"), (6, "2"), (4, "1"), (3, "1"), (2, "1")]),
            ({"bill_type": "1,2", "party_id": RAMESH}, [(7, "3"), (2, "2")]),
            ({"bill_type": "1,2", "party_id": 0}, [(8, "1")]),
        ]:
            self.assertEqual([(bill["id"], bill["status"]) for bill in await self.bills(**asked)], expected, asked)
        self.assertEqual(await self.bill("ORD-000002"), await self.bill(2))
        self.assertIs((await self.till.call("J GET bills/getbill/99"))[1]["status"], False)

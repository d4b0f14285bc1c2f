from uuid import uuid4

from devserver.tests.shop import Device, ShopTest

SHOP, RESTAURANT = 1, 2
PLATE, HALF_PLATE = 8, 11


class RestaurantTest(ShopTest):
    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()
        self.menu = await self.stock()

    async def data(self, name, /, **fields):
        return await self.till.data(name, **{"business_id": RESTAURANT, **fields})

    async def refused(self, name, /, **fields):
        status, body = await self.till.call(name, **{"business_id": RESTAURANT, **fields})
        self.assertEqual((status, body.get("status", body.get("success"))), (200, False), (name, fields))

    async def stock(self):
        rows = (await self.data("J GET product/stock/list", shop_id=RESTAURANT))["data"]
        return {row["variant_name"] or row["product_name"]: row for row in rows}

    async def tables(self, key):
        return [table[key] for table in await self.data("J GET pos/tablelist")]

    async def seat(self, table=1, seats=1):
        return await self.data("J POST pos/guest", table_id=table, seats=seats)

    def item(self, name, qty, rate, **more):
        return {"client_item_id": str(uuid4()), "stock_id": self.menu[name]["stock_id"], "qty": qty, "rate": rate,
                "iskot_allow": self.menu[name]["iskot_allow"], "status": "2", **more}

    async def order(self, guest, *items, **more):
        return await self.data("J POST pos/kot", session_id=guest["session_id"], items=items, **more)

    async def diner(self):
        """He owes 100.00."""
        await self.order(guest := await self.seat(), self.item("Poha", 2, 40), self.item("1 l", 1, 20))
        return guest

    async def running_bill(self):
        bill = (await self.data("J GET pos/kot/kitchen-display"))[0]["tables"][0]["guest"]["bill"]
        self.assertEqual(bill, (await self.tables("guests"))[0][0]["bill"])
        return bill

    @staticmethod
    def finalize(guest):
        return f"J PUT pos/kot/session/{guest['session_id']}/finalize"

    async def bill(self, key):
        return (await self.data(f"J GET bills/getbill/{key}"))["bill"]


class Floor(RestaurantTest):
    async def test_tables_are_made_changed_and_deleted(self):
        id = (await self.data("J POST pos/table", table_name="छत", capacity=3, zone="Roof"))["id"]
        self.assertEqual(await self.tables("id"), [1, 2, 3, 4, id])
        table = await self.data(f"J PUT pos/table/{id}", sort_order=0, status=5)
        self.assertEqual([table[key] for key in ("table_name", "capacity", "zone", "status")], ["छत", 3, "Roof", 5])
        await self.refused("J POST pos/guest", table_id=id, seats=1)
        for wrong in {"table_name": " "}, {"capacity": 0}, {"status": 6}, {"business_id": SHOP}:
            await self.refused(f"J PUT pos/table/{id}", **wrong)
        for wrong in {"table_name": "A"}, {"capacity": 2}:
            await self.refused("J POST pos/table", **wrong)
        self.assertEqual(await self.tables("id"), [id, 1, 2, 3, 4])
        await self.seat(1)
        await self.data("J POST pos/table/merge", current_table_id=2, merge_table_id="3")
        for kept in 1, 3, 99:
            await self.refused(f"J DELETE pos/table/{kept}")
        stranger = await Device(self).sign_in("9123456780")
        self.assertEqual((await stranger.call(f"J DELETE pos/table/{id}", business_id=4))[0], 403)
        await self.data(f"J DELETE pos/table/{id}")
        self.assertEqual(await self.tables("id"), [1, 2, 3, 4])

    async def test_guests_take_free_labels_and_seats(self):
        first, second = await self.seat(seats=2), await self.seat()
        for seats in 0, 2:
            await self.refused("J POST pos/guest", table_id=1, seats=seats)
        await self.refused(f"J DELETE pos/guestdelete/{first['id']}", session_id=second["session_id"])
        await self.data(f"J DELETE pos/guestdelete/{first['id']}", session_id=first["session_id"])
        third = await self.seat(seats=3)
        self.assertEqual([second["guest_label"], third["guest_label"]], ["Guest - B", "Guest - A"])
        self.assertEqual(await self.tables("status"), [2, 1, 1, 1])
        for guest in second, third:
            await self.data(f"J DELETE pos/guestdelete/{guest['id']}", session_id=guest["session_id"])
        self.assertEqual([await self.tables("status"), await self.tables("current_session_id")], [[1] * 4, [None] * 4])

    async def test_a_guest_ends_a_reservation_and_the_cleaning(self):
        for status in 3, 4:
            await self.data("J PUT pos/table/1", status=status)
            guest = await self.seat(1)
            self.assertEqual((await self.tables("status"))[0], 2)
            await self.data(f"J DELETE pos/guestdelete/{guest['id']}", session_id=guest["session_id"])
            self.assertEqual((await self.tables("status"))[0], 1)

    async def test_groups(self):
        for current, named, groups in [
                (2, "1,3", [2, 2, 2, None]), (3, "4", [2, 2, 2, 2]), (None, "2", [1, None, 1, 1]),
                (2, "1", [2, 2, 3, 3]), (None, "1,4", [None] * 4)]:
            if current:
                answer = await self.data("J POST pos/table/merge", current_table_id=current, merge_table_id=named)
                self.assertEqual(answer["merge_group_id"], groups[current - 1])
            else:
                await self.data("M POST pos/table/unmerge", merge_table_id=named)
            self.assertEqual(await self.tables("merge_group_id"), groups)
        for named in "1", "2,99", "":
            await self.refused("J POST pos/table/merge", current_table_id=1, merge_table_id=named)

    async def test_a_group_shares_its_seats(self):
        await self.data("J POST pos/table/merge", current_table_id=1, merge_table_id="2,3")
        await self.seat(2, seats=9)
        self.assertEqual(await self.tables("availableSeats"), [0, 0, 1, 6])
        await self.refused("J POST pos/guest", table_id=1, seats=2)

    async def test_a_full_house(self):
        await self.control("fill_restaurant", business_id=RESTAURANT, tables=60, lines=600, requested=25)
        guests = [guest for guests in await self.tables("guests") for guest in guests]
        self.assertEqual([len(guest["bill"]["items"]) for guest in guests], [10] * 60)
        pages = [await self.data("J GET bills/pending-settlement", page=page) for page in (1, 2)]
        self.assertEqual([(len(page["bills"]), page["totalPages"]) for page in pages], [(20, 2), (5, 2)])
        self.assertEqual([bill["id"] for page in pages for bill in page["bills"]],
                         [guest["bill_id"] for guest in reversed(guests[:25])])


class Orders(RestaurantTest):
    async def test_a_ticket_can_be_repeated(self):
        guest, dosa, tea = await self.seat(), self.item("Masala dosa", 2.0, 90), self.item("अदरक चाय", 1, 25)
        await self.refused("J POST pos/kot", session_id=guest["session_id"], items=[dosa, {**tea, "qty": 0}])
        first = await self.order(guest, dosa, description="कम तीखा")
        self.assertEqual([first["kot_number"], await self.order(guest, dosa)], [1, first])
        self.assertEqual((await self.order(guest, dosa, tea))["kot_number"], 2)
        self.assertEqual([(line["qty"], line["kitchen_status"], line["kot_batch_description"])
                          for line in (await self.running_bill())["items"]], [("2.00", "1", "कम तीखा"), ("1.00", "1", None)])
        await self.data(self.finalize(guest), paid=False)
        self.assertEqual(await self.order(guest, dosa), first)
        await self.refused("J POST pos/kot", session_id=guest["session_id"], items=[self.item("Poha", 1, 40)])

    async def test_the_kitchen_moves_and_cancels_lines(self):
        guest = await self.diner()
        poha, water = [line["id"] for line in (await self.running_bill())["items"]]
        await self.refused("J PUT pos/kot/status", item_ids=[poha, 999], status="4")
        await self.refused("J PUT pos/kot/status", item_ids=[poha], status="6")
        for ids, status, wanted in [([poha], "3", ["1", "100.00"]), ([water], "5", ["3", "80.00"]),
                                    ([water, poha], "4", ["4", "80.00"])]:  # the water stays cancelled
            await self.data("J PUT pos/kot/status", item_ids=ids, status=status)
            bill = await self.running_bill()
            self.assertEqual([bill["kitchen_status"], bill["total_amount"]], wanted)
        self.assertEqual((await self.data(self.finalize(guest), paid=False))["amount"], "80.00")
        await self.refused("J PUT pos/kot/status", item_ids=[poha], status="5")
        await self.refused(f"J DELETE pos/guestdelete/{guest['id']}", session_id=guest["session_id"])

    async def test_a_bill_of_cancelled_lines_is_none(self):
        guest = await self.diner()
        ids = [line["id"] for line in (await self.running_bill())["items"]]
        await self.data("J PUT pos/kot/status", item_ids=ids, status="5")
        bill = await self.running_bill()
        self.assertEqual([bill["kitchen_status"], bill["total_amount"]], ["5", "0.00"])
        await self.refused(self.finalize(guest), paid=False)

    async def test_a_setting_forbids_deleting_orders(self):
        diner, idle = await self.diner(), await self.seat()
        await self.data("J PUT pos_settings/bulk", permissions=[{"permission_id": 8, "status": 2}])
        await self.refused("J PUT pos/kot/status", item_ids=[(await self.running_bill())["items"][0]["id"]], status="5")
        await self.refused(f"J DELETE pos/guestdelete/{diner['id']}", session_id=diner["session_id"])
        await self.data(f"J DELETE pos/guestdelete/{idle['id']}", session_id=idle["session_id"])


class Bills(RestaurantTest):
    async def books(self):
        figures = await self.data(f"J GET bussiness/billing_analytics/{RESTAURANT}")
        return [(await self.data("J GET bills"))["total"], (await self.stock())["1 l"]["qty_on_hand"],
                figures["monthly_ledger"]["total_sale"], figures["total_borrow"], figures["graph"][-1]["cash_received"]]

    async def test_a_bill_counts_from_its_request_on(self):
        bills, _, sold, due, received = before = await self.books()
        guest = await self.seat()
        await self.order(guest, self.item("छोले चावल", 1, 70, unit_id=HALF_PLATE),
                         self.item("छोले चावल", 2, 120, unit_id=PLATE), self.item("1 l", 3, 20))
        running = await self.running_bill()
        self.assertEqual(await self.books(), before)
        for _ in range(2):
            self.assertEqual(await self.data(self.finalize(guest), paid=False),
                             {"data": running["order_id"], "amount": "370.00"})
        self.assertEqual(await self.books(), [bills + 1, "45", sold + 370, due + 370, received])
        bill = await self.bill(running["id"])
        self.assertEqual([(row["unit_name"], row["rate"], row["total_amount"]) for row in bill["bill_items"]], [
            ("Half plate", "66.666667", "70.00"), ("Plate", "114.285714", "240.00"), ("Bottle", "16.949153", "60.00")])
        self.assertEqual([bill["invoice_id"], bill["gst_amount"], bill["extra_data"]["table_name"]],
                         [2, running["gst_amount"], "Table 1"])
        self.assertEqual([(await self.running_bill())["status"], (await self.tables("guests"))[0][0]["status"]], ["1", "2"])
        await self.data(f"J PUT bills/settle/{bill['order_id']}", payments=[{"payment_mode": 1, "amount": 370}])
        self.assertEqual(await self.books(), [bills + 1, "45", sold + 370, due, received + 370])

    async def assert_settled(self, key, payments):
        bill = await self.bill(key)
        self.assertEqual([(payment["payment_mode"], payment["amount"]) for payment in bill["payments"]], payments)
        self.assertEqual([bill["payment_status"], await self.tables("status")], ["paid", [1] * 4])
        self.assertEqual(await self.data("J GET pos/kot/kitchen-display"), [])
        self.assertEqual((await self.data("J GET bills/pending-settlement", page=1))["bills"], [])

    async def test_the_counter_settles_exactly_and_once(self):
        guest = await self.diner()
        key = (await self.data(self.finalize(guest), paid=False))["data"]

        def split(*amounts):
            return [{"payment_mode": mode, "amount": amount} for mode, amount in enumerate(amounts, 1)]

        for wrong in [], split(99.99), split(50, 50.01), split(110, -10), split(50, 0, 0, 0, 0, 50):
            await self.refused(f"J PUT bills/settle/{key}", payments=wrong)
        await self.data(f"J PUT bills/settle/{key}", payments=split(33.333, 33.333, 33.334))
        await self.refused(f"J PUT bills/settle/{key}", payments=split(100))
        await self.refused(self.finalize(guest), paid=True)
        await self.assert_settled(key, [("Cash", "33.33"), ("UPI", "33.33"), ("Card", "33.34")])

    async def test_paid_at_the_table_is_booked_once(self):
        guest = await self.diner()
        answer = await self.data(self.finalize(guest), paid=True)
        self.assertEqual(await self.data(self.finalize(guest), paid=True), answer)
        await self.assert_settled(answer["data"], [("Cash", "100.00")])

    async def test_collecting_the_last_of_the_due_settles(self):
        bill = await self.bill((await self.data(self.finalize(await self.diner()), paid=False))["data"])
        for amount in 60, 40:
            self.assertEqual((await self.running_bill())["id"], bill["id"])
            await self.data("M POST bills/payment/add", payment_mode=2, payment_date="2026/01/05",
                            **{"payments[0][bill_id]": bill["id"], "payments[0][amount]": amount})
        await self.assert_settled(bill["id"], [("UPI", "60.00"), ("UPI", "40.00")])


class MenuLabels(RestaurantTest):
    async def carriers(self):
        return [name for name, row in (await self.stock()).items()
                if any(label["label_name"] == "खास" for label in row["label"])]

    async def test_labels_are_made_changed_and_deleted(self):
        poha, water = self.menu["Poha"]["product_id"], self.menu["1 l"]["product_id"]
        await self.refused("J POST menu_labels", product_ids=[poha])
        label = await self.data("J POST menu_labels", label_name="खास", product_ids=[poha, poha])
        self.assertEqual([label["sort_order"], len(label["products"])], [4, 1])
        path = f"menu_labels/{label['id']}"
        for wrong in {"label_name": ""}, {"product_ids": [1]}, {"product_ids": [999]}, {"business_id": SHOP}:
            await self.refused(f"J PUT {path}", **wrong)
        self.assertIs((await self.data(f"J PUT {path}", status=False))["status"], False)
        self.assertEqual(await self.carriers(), ["Poha"])
        await self.data(f"J PUT {path}", product_ids=[water])
        self.assertEqual(await self.carriers(), ["500 ml", "1 l"])
        await self.data(f"J DELETE {path}")
        self.assertEqual([await self.carriers(), len(await self.data("J GET menu_labels"))], [[], 3])

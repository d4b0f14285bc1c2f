from devserver.tests.shop import Device, ShopTest

PICTURE = b"\x89PNG\r\n\x1a\n..."


class Businesses(ShopTest):
    options = ["--test"]

    async def businesses(self, till):
        _, body = await till.call("M POST bussiness/my_bussinesses")
        return {business["id"]: business for business in body["data"]}

    async def test_a_new_business_is_there_after_a_restart(self):
        till = await Device(self).sign_in("9000000001")
        self.assertEqual(await self.businesses(till), {})
        _, body = await till.call("M POST bussiness/business_add", gst="2", bussiness_name="गुप्ता मिठाई",
                                  super_category="3", sub_category="11,13", business_logo=("logo.png", PICTURE))
        id = body["business_id"]
        await till.call("M POST bussiness/business_add", id=id, address_1="Station Road")
        await self.control("business_status", business_id=id, status=1)
        before = await self.businesses(till)
        await self.stop()
        await self.start()

        after = await self.businesses(till)
        self.assertEqual(after, before)
        self.assertEqual([after[id][key] for key in ("bussiness_name", "address_1", "status")],
                         ["गुप्ता मिठाई", "Station Road", 1])
        self.assertEqual([mapping["category_id"] for mapping in after[id]["category_mappings"]], [3, 11, 13])
        async with self.http.get(self.root + after[id]["bussiness_logo"]) as response:
            self.assertEqual(await response.read(), PICTURE)

    async def test_one_account_does_not_reach_into_another(self):
        stranger = await Device(self).sign_in("9123456780")
        for name, fields in {
            "J GET pos_settings": {"business_id": 1},
            "M POST bussiness/business_add": {"id": 1, "bussiness_name": "Mine"},
            "J GET permission/1": {},
            "J GET product/stock/imei-list": {"stock_id": 14},
            "J POST bussiness_unit_mapp/upsert": {"business_id": "1", "unit_ids": []},
            "M POST bussiness/party/list": {"business_id": 1},
            "M POST bussiness/party/save": {"bussiness_id": 4, "id": 1, "party_name": "Mine"},
            "M POST bills/save": {"bussiness_id": 4, "bill_type": 1, "products": '[{"stock_id": 1, "quantity": "1"}]'},
            "J GET bills": {"business_id": 4, "party_id": 1},
            "J GET bills/getbill/ORD-000002": {},
            "J DELETE upi_ids/1": {},
            "J PATCH upi_ids/2/default": {},
            "M POST common/link_log_out": {"id": "1"},
        }.items():
            with self.subTest(name):
                self.assertEqual((await stranger.call(name, **fields))[0], 403)

    async def test_one_upi_id_is_the_default(self):
        till = await Device(self).sign_in()
        for name, fields, accepted, expected in [
            ("J POST upi_ids", {"upi_id": "one@bank"}, True, {3: True}),
            ("J POST upi_ids", {"upi_id": "One@bank"}, False, {3: True}),
            ("J POST upi_ids", {"upi_id": "two"}, False, {3: True}),
            ("J POST upi_ids", {"upi_id": "two@bank"}, True, {3: True, 4: False}),
            ("J POST upi_ids", {"upi_id": "three@bank"}, True, {3: True, 4: False, 5: False}),
            ("J PATCH upi_ids/5/default", {}, True, {3: False, 4: False, 5: True}),
            ("J DELETE upi_ids/5", {}, True, {3: True, 4: False}),
            ("J DELETE upi_ids/5", {}, False, {3: True, 4: False}),
        ]:
            self.assertIs((await till.call(name, business_id="2", **fields))[1]["success"], accepted, (name, fields))
            ids = await till.data("J GET upi_ids", business_id=2)
            self.assertEqual({row["id"]: row["is_default"] for row in ids}, expected, (name, fields))

    async def test_a_refused_call_changes_nothing(self):
        till = await Device(self).sign_in()
        wanted = [{"permission_id": 3, "status": 1}, {"permission_id": 99, "status": 1}]
        _, body = await till.call("J PUT pos_settings/bulk", business_id=1, permissions=wanted)
        self.assertIs(body["success"], False)
        settings = (await till.call("J GET pos_settings", business_id=1))[1]["data"]
        self.assertEqual({setting["status"] for setting in settings}, {None})
        await till.call("J PUT pos_settings/bulk", business_id=1, permissions=wanted[:1])
        settings = (await till.call("J GET pos_settings", business_id=1))[1]["data"]
        self.assertEqual([setting["permission_id"] for setting in settings if setting["status"] == 1], [3])


class ShopToTry(ShopTest):
    options = ["--memory"]

    async def test_a_new_business_can_sell_at_once(self):
        till = await Device(self).sign_in("9000000001")
        await till.call("M POST bussiness/business_add", bussiness_name="Chai Point")
        _, body = await till.call("M POST bussiness/my_bussinesses")
        self.assertEqual([business["status"] for business in body["data"]], [1])

    async def test_a_business_with_a_gst_number_shows_gst_on_its_bills(self):
        till = await Device(self).sign_in("9000000002")
        for number, status in ("27AAPFU0939F1ZV", 1), ("", None):
            _, body = await till.call("M POST bussiness/business_add", bussiness_name="Chai Point", gst_no=number)
            settings = await till.data("J GET pos_settings", business_id=body["business_id"])
            self.assertEqual([row["status"] for row in settings if row["permission_id"] == 9], [status])

"""A server that says the same in other words."""

import json

from devserver.tests.shop import Device, ShopTest
from devserver.tests.test_contract import READING

RICE, NEEM_SOAP, COOKER = 1, 10, 14
SHOP, ITS_RECORD = 1, 1001


def line(stock_id, name, quantity=1, **more):
    return {"stock_id": stock_id, "quantity": str(quantity), "product_name": name, "rate": 100, "hsn": None, "gst_pct": 18.0, **more}


class Paraphrase(ShopTest):
    options = [*ShopTest.options, "--paraphrase"]

    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()

    async def save(self, *lines, **form):
        form = {"bussiness_id": ITS_RECORD, "bill_type": 1, "products": json.dumps(lines), **form}
        return (await self.till.call("M POST bills/save", **form))[1]

    async def bill(self, *lines):
        id = (await self.save(*lines))["data"]["id"]
        return (await self.till.data(f"J GET bills/getbill/{id}"))["bill"]

    async def stock(self, business=SHOP, **filters):
        rows = (await self.till.data("J GET product/stock/list", shop_id=business, **filters))["data"]
        return {row["product_name"]: row for row in rows}

    async def test_every_call_answers(self):
        for name, fields in READING.items():
            with self.subTest(name):
                self.assertEqual((await self.till.call(name, **fields))[0], 200)

    async def test_another_form_means_the_same(self):
        numbers = [{"imei_id": 0, "imei_number": f"TYPED-{n}"} for n in (1, 2, 3)]
        bill = await self.bill(line(RICE, "Basmati rice"), line(COOKER, "Pressure cooker 3 l", 3, imei_items=numbers))
        self.assertNotIn("total_amount", bill)
        self.assertEqual((bill["party_id"], bill["extra_charges"], bill["received_amount"]), ("0", "[]", 0))
        rice, *cookers = bill["bill_items"]
        self.assertEqual((rice["rate"], rice.get("total_amount"), rice["gst_amount"]), (100, None, 18))
        self.assertEqual([(row["qty"], row["total_amount"], row["gst_amount"]) for row in cookers], [(1, "354.00", 54)] * 3)
        sold = (await self.stock(product_id=COOKER))["Basmati rice"]  # the filter is ignored
        self.assertEqual((sold["CustomsalePrice"], sold["units"][0]["sale_price"]), ("120.00", "120"))
        self.assertFalse({"sale_price", "variant_id", "is_inventory_manage"} & sold.keys())
        self.assertEqual((await self.stock())["Home delivery"]["is_inventory_manage"], "2")

    async def test_a_business_has_two_numbers(self):
        shop = (await self.till.data("M POST bussiness/my_bussinesses"))[0]
        self.assertEqual((shop["id"], shop["business_id"]), (ITS_RECORD, SHOP))
        self.assertIs((await self.save(line(RICE, "Basmati rice"), bussiness_id=SHOP))["status"], False)
        for id, accepted in ((SHOP, False), (ITS_RECORD, True)):
            _, answer = await self.till.call("M POST bussiness/business_add", id=id, bussiness_name="Sharma")
            self.assertIs(answer["status"], accepted)
        self.assertIs((await self.till.call("J GET pos_settings", business_id=ITS_RECORD))[1]["success"], False)
        self.assertEqual((await self.control("requests"))[-2]["fields"]["id"], str(SHOP))  # what tests are told

    async def test_what_must_not_be_sent_is_refused(self):
        typed = {"imei_number": "TYPED-1"}
        for wrong in (line(NEEM_SOAP, "Rose soap"), line("1", "Basmati rice"), line(RICE, "Basmati rice", quantity=1) | {"rate": "100"},
                      line(COOKER, "Pressure cooker 3 l", imei_items=[{"imei_id": "", **typed}])):
            self.assertIs((await self.save(wrong))["status"], False, wrong)
        _, answer = await self.till.call("J PUT pos_settings/bulk", business_id="1", permissions=[])
        self.assertEqual(answer["message"], "request.business_id is '1', not of type i")

    async def test_goods_of_which_too_little_is_said(self):
        goods = await self.stock(pos_type="1")
        self.assertFalse({"sale_price", "CustomsalePrice"} & goods["Jaggery"].keys())
        self.assertNotIn("unit_id", goods["Ghee 1 l"]["units"][0])
        self.assertNotIn("sale_price", goods["Honey 500 g"]["batches"][1])
        self.assertNotIn("id", goods["Mixer grinder"]["imei"][1])
        soap = goods["Rose soap"]
        self.assertEqual((soap.get("stock_id"), soap["product_id"]), (None, NEEM_SOAP))
        self.assertNotIn("stock_id", (await self.bill(line(None, "Rose soap")))["bill_items"][0])
        self.assertEqual(["Thali" in await self.stock(2, pos_type=type) for type in "12"], [False, True])

import json

from devserver.tests.shop import Device, ShopTest

PIECE, BOX = 1, 6
UNITS = json.dumps([{"unit_id": BOX, "conversion_qty": 12, "sale_price": 100, "is_base": 0},
                    {"unit_id": PIECE, "conversion_qty": 1, "sale_price": 10, "is_base": 1}])


class Products(ShopTest):
    async def test_a_product_is_added_changed_and_deleted(self):
        till = await Device(self).sign_in()
        added = (await till.data("M POST product/add-stock", shop_id=1, product_name="Pen", units=UNITS, qty="30",
                                 low_stock_alert=5, thumbnail=("pen.png", b"1"), images=("back.png", b"2")))["stock"]
        changed = (await till.data("M PATCH product/stock/meta", stock_id=added["id"], barcode="77", qty="4",
                                   remove_images=json.dumps(added["images"])))["stock"]
        self.assertEqual({key for key in added if added[key] != changed[key]} - {"updatedAt", "last_updated"},
                         {"barcode", "qty", "qty_on_hand", "is_low_stock", "images"})
        self.assertEqual((changed["sale_price"], changed["unit_type"]), (10, "Piece"))
        loose = (await till.data("M PATCH product/stock/meta", stock_id=added["id"], unit_type="Gram", sale_price="0.032",
                                 wholesale_price="0.0285"))["stock"]
        self.assertEqual([loose[key] for key in ("unit_type", "sale_price", "CustomsalePrice", "wholesale_price")],
                         ["Gram", 0.032, "0.032", "0.0285"])

        for wrong in ({"sku": "KIR-001"}, {"product_name": ""}, {"units": "[]"}, {"sale_price": "-1"}):
            self.assertIs((await till.call("M PATCH product/stock/meta", stock_id=added["id"], **wrong))[1]["status"], False)
        stranger = await Device(self).sign_in("9123456780")
        deletion = {"product_id": added["product_id"], "variant_id": ""}
        self.assertEqual((await stranger.call("M DELETE bussiness/product/delete", **deletion))[0], 403)
        for accepted in (True, False):
            self.assertIs((await till.call("M DELETE bussiness/product/delete", **deletion))[1]["status"], accepted)

    async def test_lists_are_whole_but_what_was_sold_stays(self):
        till = await Device(self).sign_in()
        juice = (await till.data("J GET product/stock/list", shop_id=1, search="KIR-060"))["data"][0]
        saved = await till.data("J PATCH product/stock/meta", stock_id=str(juice["stock_id"]), tracking_type="batch",
                                batches=[{"batch_number": "N", "qty_received": 2, "received_unit_id": BOX}])
        self.assertEqual([(batch["batch_number"], batch["qty_received"]) for batch in saved["stock"]["batches"]],
                         [("AR-01", 72), ("AR-02", 39), ("N", 24)])
        saved = await till.data("M PATCH product/stock/meta", stock_id=14, imei='[{"imei_number": "X"}]')
        self.assertEqual([piece["imei_number"] for piece in saved["imei"] if piece["status"] != "sold"], ["X"])
        self.assertEqual((len(saved["imei"]), saved["stock"]["qty_on_hand"]), (4, "1"))

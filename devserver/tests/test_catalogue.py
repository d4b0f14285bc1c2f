from devserver.tests.shop import Device, ShopTest


class Catalogue(ShopTest):
    async def test_quantities_come_from_what_is_tracked(self):
        till = await Device(self).sign_in()
        _, body = await till.call("J GET product/stock/list", shop_id=1, page=1, limit=1000)
        stock = {row["sku"]: row for row in body["data"]["data"]}
        self.assertEqual([stock[sku]["qty_on_hand"] for sku in ("KIR-001", "KIR-040", "KIR-050")], ["82.5", "55", "4"])
        self.assertEqual([batch["is_expired"] for batch in stock["KIR-040"]["batches"]], [1, 0, 0])
        self.assertEqual([unit["base_qty"] for unit in stock["KIR-004"]["units"]], [1, 12])

        _, body = await till.call("J GET product/stock/list", shop_id=1, page=2, limit=1, low_stock="1")
        self.assertEqual([row["product_name"] for row in body["data"]["data"]], ["Washing powder 1 kg"])
        self.assertEqual(body["data"]["pagination"], {"total": 2, "page": 2, "limit": 1, "total_pages": 2})

    async def test_a_large_shop_comes_page_by_page(self):
        till = await Device(self).sign_in()
        added = await self.control("add_products", business_id=2, count=25, batches=2)
        await self.control("add_products", business_id=1, count=3)
        pages = [(await till.call("J GET product/stock/list", shop_id=2, page=page, limit=10, tracking_type="batch"))[1]
                 for page in range(1, 5)]
        rows = [row for page in pages for row in page["data"]["data"]]
        self.assertEqual([row["stock_id"] for row in rows], [*range(added["first_stock_id"], added["last_stock_id"] + 1)])
        self.assertEqual(pages[3]["data"]["pagination"], {"total": 25, "page": 4, "limit": 10, "total_pages": 3})
        self.assertEqual({(row["qty_on_hand"], len(row["batches"])) for row in rows}, {("100", 2)})
        for wanted in ({"search": rows[7]["sku"].lower()}, {"product_id": rows[7]["product_id"]}):
            self.assertEqual((await till.call("J GET product/stock/list", shop_id=2, **wanted))[1]["data"]["data"], [rows[7]])
        self.assertIs((await till.call("J GET product/stock/list", shop_id=2, page=0))[1]["status"], False)

    async def test_products_that_change_elsewhere_or_cannot_be_read(self):
        till = await Device(self).sign_in()
        await self.control("remove_product", stock_id=1)
        await self.control("change_product", stock_id=2, sale_price=175.5, gst_percent=12)
        await self.control("spoil", path="product/stock/list", at=["data", "data", 1, "sale_price"], value="nan")
        for limit, prices in [(1, [175.5]), (2, [175.5, "nan"]), (2, [175.5, 32])]:
            rows = (await till.data("J GET product/stock/list", shop_id=1, limit=limit))["data"]
            self.assertEqual([row["sale_price"] for row in rows], prices)
        self.assertEqual(rows[0]["gst_percent"], "12.00")

    async def test_a_business_chooses_its_units(self):
        till = await Device(self).sign_in()

        async def chosen():
            units = await till.data("J GET bussiness/product/unit_list", business_id=3)
            return [unit["unit_name"] for unit in units if unit["mapping_id"]]

        self.assertEqual(await chosen(), ["Piece"])
        for ids, names in [([6, 2], ["Kilogram", "Box"]), ([1, 99], ["Kilogram", "Box"]), ([], [])]:
            await till.call("J POST bussiness_unit_mapp/upsert", business_id="3", unit_ids=ids)
            self.assertEqual(await chosen(), names)

    async def test_article_codes(self):
        till = await Device(self).sign_in()
        await till.join()
        for asked, free in [({"sku": "KIR-001"}, False), ({"sku": "KIR-001", "stock_id": 1}, True), ({"sku": "X"}, True)]:
            self.assertIs((await till.live.call("sku:check", asked))["available"], free, asked)
        codes = [(await till.live.call("sku:generate", {}))["sku"] for _ in range(2)]
        self.assertEqual(codes, ["SKU-000001", "SKU-000002"])

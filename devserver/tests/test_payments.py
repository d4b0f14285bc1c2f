from devserver.tests.shop import Device, ShopTest

PURCHASE, SALE, PAID, DRAFT, CANCELLED = 1, 2, 3, 6, 7  # bills of the start data


class Payments(ShopTest):
    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()

    async def pay(self, *amounts, till=None, **form):
        form = {"payment_mode": 2, "payment_date": "2025/03/07", "utr": "", "note": "", **form}
        for index, (bill, amount) in enumerate(amounts):
            form |= {f"payments[{index}][bill_id]": bill, f"payments[{index}][amount]": amount}
        return (await (till or self.till).call("M POST bills/payment/add", **form))[1]["status"]

    async def bill(self, id):
        return (await self.till.data(f"J GET bills/getbill/{id}"))["bill"]

    async def test_each_amount_is_booked_on_its_bill(self):
        self.assertTrue(await self.pay((SALE, "2000.0"), (PURCHASE, "62.5"), note="At the door"))
        for id, wanted in (SALE, ["0.00", "paid", "credit"]), (PURCHASE, ["4599.50", "partial", "debit"]):
            bill = await self.bill(id)
            last = bill["payments"][-1]
            self.assertEqual([bill["balance_due_amount"], bill["payment_status"], last["transaction_type"]], wanted)
            self.assertEqual([last["payment_date"], last["payment_mode"], last["remark"]],
                             ["2025-03-07", "UPI", "At the door"])

    async def test_one_wrong_amount_books_none(self):
        for wrong in (SALE, "1900.01"), (PURCHASE, "0.001"), (PAID, "1.0"), (DRAFT, "1.0"), (CANCELLED, "1.0"), (99, "1.0"):
            with self.subTest(wrong):
                self.assertFalse(await self.pay((SALE, "100.0"), wrong))
        self.assertFalse(await self.pay())
        self.assertFalse(await self.pay((SALE, "100.0"), till=await Device(self).sign_in("9000000009")))
        self.assertEqual((await self.bill(SALE))["balance_due_amount"], "2000.00")

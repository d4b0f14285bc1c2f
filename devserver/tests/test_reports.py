import json
import unittest
from datetime import date

from devserver import start_data
from devserver.bills import PURCHASE_RETURN
from devserver.bills.payments import CASH, book_payment
from devserver.contract import CONTRACT, Type
from devserver.reports.returns import purchase_return_report
from devserver.store import Store
from devserver.tests.shop import Device, ShopTest
from devserver.tests.test_bills import OIL, RICE, line, pick

PARTY = 4  # has no bills in the start data
SALES, PURCHASES, RETURNS = "bills/salereport", "bills/purchase/report", "bills/salereturn/report"


class Sums(ShopTest):
    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()

    async def save(self, day, bill_type, *lines, **form):
        return await self.till.data("M POST bills/save", bussiness_id=1, party_id=PARTY, bill_type=bill_type,
                                    invoice_date=day, products=json.dumps(lines), **form)

    async def pay(self, day, bill, amount):
        await self.till.data("M POST bills/payment/add", payment_mode=2, payment_date=day,
                             **{"payments[0][bill_id]": bill, "payments[0][amount]": amount})

    async def trade(self, day):
        """A sale of 1,470 - 20 with 400 in cash and 250 by UPI, a purchase of 2,100 with 100 paid, a return of 210."""
        sale = await self.save(day, 1, line(RICE, 10, 105, 5), line(OIL, 2, 210, 5), discount_value=20,
                               received_amount=400, invoice_time="12:00:00")
        self.purchase = await self.save(day, 3, line(RICE, 25, 84, 5))
        await self.save(day, 2, line(OIL, 1, 210, 5), ref_bill_id=sale, payment_status="due", note="Leaks")
        await self.pay(day, sale, 250)
        await self.pay(day, self.purchase, 100)

    async def report(self, path, end):
        return await self.till.data(f"J GET {path}", business_id=1, year=end[:4], **{end: ""})

    async def test_reports_and_ledger(self):
        await self.trade("2024-03-05")
        sales, purchases, returns = [await self.report(path, "2024-03-05") for path in (SALES, PURCHASES, RETURNS)]
        self.assertEqual(sales["summary"], {  # the profit: 1,400 - 20 - (10 × 96 + 2 × 128) / 1.05
            "total_transactions": 1, "total_gross_sales": 1450, "total_tax": 70, "total_discount": 20,
            "received_amount": 650, "customer_due": 590, "net_profit": 222})
        self.assertEqual(pick(sales["payment_mode_breakdown"], "cash", "upi", "card"), [400, 250, 0])
        self.assertEqual([shift["amount"] for shift in sales["payment_shift_breakdown"]], [0, 1450, 0])
        self.assertEqual([pick(top, "qty_sold", "total_amount") for top in sales["top_products"]], [[10, 1050], [2, 420]])
        self.assertEqual(purchases["summary"], {"total_transactions": 1, "total_purchases": 2100, "pending_dues": 2000,
                                                "stock_received": 25, "total_products": 1, "input_tax": 100})
        self.assertEqual(returns["summary"], {"total_returned_value": 210, "total_vouchers": 1, "cash_refunded": 0,
                                              "credit_notes_issued": 210})
        self.assertEqual(returns["return_reason_breakdown"],
                         [{"reason": "Leaks", "amount": 210, "quantity": 1, "percentage": 100}])
        for outside in "2024-03-04", "2025-01-01":
            self.assertEqual((await self.report(SALES, outside))["summary"]["total_transactions"], 0)

        ledger = (await self.till.data("J GET bills/getledger", party_id=PARTY, bussiness_id=1))["ledger"]
        self.assertEqual([pick(ledger, f"total_{name}_amount", f"total_{name}_due")
                          for name in ("sale", "sale_return", "purchase", "purchase_return")],
                         [["1450.00", "590.00"], ["210.00", "0.00"], ["2100.00", "2000.00"], ["0.00", "0.00"]])

    async def test_a_box_counts_as_what_is_in_it(self):
        await self.save("2024-03-05", 1, line(RICE, 2, 1050, stock_reduce_qty=20))
        self.assertEqual((await self.report(SALES, "2024-03-05"))["top_products"][0]["qty_sold"], 20)

    async def test_a_suppliers_state_is_a_text_to_be_read(self):
        purchase = await self.save("2024-03-05", 3, line(RICE, 2, 100))
        for wanted in "Due", "Partially Paid", "Fully Paid":
            self.assertEqual((await self.report(PURCHASES, "2024-03-05"))["top_vendors"][0]["payment_status"], wanted)
            if wanted != "Fully Paid":
                await self.pay("2024-03-05", purchase, 100)

    async def test_analytics(self):
        async def figures():
            data = await self.till.data("J GET bussiness/billing_analytics/1")
            return [*pick(data["monthly_ledger"], "total_invoices", "total_sale", "total_pending_amount"),
                    data["total_borrow"], *pick(data["graph"][-1], "new_udhaar", "cash_received")]

        before = await figures()
        await self.trade(date.today().isoformat())
        self.assertEqual([new - old for new, old in zip(await figures(), before)], [1, 1450, 590, 590, 590, 650])

    async def test_drafts_and_cancelled_bills_count_in_no_sum(self):
        ledger = (await self.till.data("J GET bills/getledger", party_id=1, bussiness_id=1))["ledger"]
        self.assertEqual(pick(ledger, "sale_invoice_count", "total_sale_amount"), [1, "5000.00"])
        whole_time = await self.till.data(f"J GET {SALES}", business_id=1, year=2020, **{date.today().isoformat(): ""})
        self.assertEqual(pick(whole_time["summary"], "total_transactions", "total_gross_sales"), [4, 5878])

    async def test_another_account_reads_nothing(self):
        other = await Device(self).sign_in("9123456780")
        for name in SALES, "bills/getledger", "bills/payment/list":
            self.assertEqual((await other.call(f"J GET {name}", party_id=1, business_id=1, bussiness_id=1))[0], 403)
        self.assertEqual(await other.data("J GET bills/payment/list", party_id=1, business_id=0), {"payments": []})


class PurchaseReturn(unittest.TestCase):
    def test_its_payment_comes_in(self):
        """No call makes one, so the purchase of the start data is turned into one."""
        store = Store()
        self.addCleanup(store.close)
        with store.transaction():
            start_data.fill(store)
            bill = store["bills"].get(1)
            bill.update(bill_type=PURCHASE_RETURN, ref_bill_id=1)
            self.assertEqual(book_payment(store, bill, 662, CASH, "2025-03-07")["transaction_type"], "credit")
            report = purchase_return_report(store, [bill])
        self.assertEqual(report["summary"], {"total_purchase_returned": 4662, "total_debit_notes": 1,
                                             "vendor_credit": 662, "pending_claim": 4000})
        self.assertEqual(CONTRACT.differences(report, Type("PurchaseReturnReport")), [])

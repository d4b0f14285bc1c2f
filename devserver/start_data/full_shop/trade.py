"""Six weeks of trade at the counter, day by day, so that each bill finds the stock that the earlier ones left."""

import random
from datetime import datetime, time, timedelta
from functools import partial

from ...bills import CANCELLED, DRAFT, PUBLISHED, PURCHASE, SALE, SALE_RETURN
from ...bills.payments import CASH, book_payment
from ...catalogue import STOCK_KEPT
from ...values import clock_at, local_now
from ..bill_form import bill, line, without_tax
from .baskets import Baskets
from .goods import DAILY, DAIRY, FRESH, GRAINS, HOME, SNACKS, STAPLES, take_in_batch

DAYS = 42
UPI = 2
BROUGHT_BY = {"Katraj Dairy Agency": [DAIRY], "Mahavir Grain Merchants": [GRAINS], "श्री साईं ट्रेडर्स": [STAPLES],
              "Poona Distributors": [SNACKS, DAILY], "Gujarat Wholesale Traders": [HOME], "ताज़ा सब्ज़ी भंडार": [FRESH]}
REASONS = ["Torn packet", "Leaks", "गलत सामान आ गया", "Not fresh", "ग्राहक ने मन बदला"]


def fill(store, shop):
    trade, started = Trade(store, shop), datetime.now()
    for trade.days_ago in range(DAYS, -1, -1):
        day = datetime.combine(started.date() - timedelta(days=trade.days_ago), time())
        for minute, deed in _plan(trade):
            if (moment := day + timedelta(minutes=minute)) < started:
                with clock_at(moment):
                    deed()


def _plan(trade):
    """Of one day: what is done in which minute."""
    sales = [(trade.chance.randint(8 * 60, 21 * 60), trade.sell) for _ in range(trade.chance.randint(8, 13))]
    visits = [(9 * 60 + 15, partial(trade.buy, supplier))
              for turn, supplier in enumerate(BROUGHT_BY) if trade.days_ago % 12 == 2 * turn + 1]
    others = [(minute, deed) for every, turn, minute, deed in [
        (1, 0, 18 * 60, trade.collect), (4, 1, 20 * 60 + 20, trade.take_back), (11, 4, 19 * 60 + 40, trade.cancel),
        (21, 1, 17 * 60 + 5, trade.draft)] if trade.days_ago % every == turn]
    return sorted(sales + visits + others, key=lambda plan: plan[0])


def _total(lines, terms):
    goods = sum(round(float(line["quantity"]) * line["rate"] * (1 + line["gst_pct"] / 100), 2) for line in lines)
    return goods + sum(charge["amount"] for charge in terms.get("extra_charges", [])) - terms.get("discount_value", 0)


class Trade:
    def __init__(self, store, shop):
        self.store, self.shop, self.chance = store, shop, random.Random(1986)
        self.customers = [party for party in store["parties"].all(bussiness_id=shop["id"])
                          if party["party_name"] not in BROUGHT_BY]
        self.products = store["stock"].all(shop_id=shop["id"])
        self.full = {product["id"]: max(product["qty"], 4 * product["low_stock_alert"]) for product in self.products}
        self.baskets = Baskets(store, self.products, self.chance)
        self.paid = []  # sales that may come back
        self.days_ago = DAYS

    def sell(self):
        basket = self.baskets.fill(self.chance.choice([1, 2, 2, 3, 3, 4, 6]))
        if self.chance.random() < 0.55:
            customer, terms = None, {"party_id": 0, "party_name": "Walk In Customer"}
        else:
            customer = self.chance.choice(self.customers)
            terms = {"party_id": customer["id"]}
        if customer and self.chance.random() < 0.25:
            terms["extra_charges"] = [{"charge_name": "Home delivery", "amount": 25, "gst_pct": 0}]
        if len(basket) > 2 and self.chance.random() < 0.3:
            terms |= {"discount_value": self.chance.choice([5, 10, 20]), "discount_type": "flat"}
        exact, method, utr = _total(basket, terms), *self._money()
        whole = round(exact)
        received = self.chance.choice([0, 0, whole // 20 * 10, whole, whole, whole]) if customer else whole
        sale = self._bill(basket, received_amount=received, payment_mode=method, utr=utr, **terms,
                          roundoff_type="+" if whole > exact else "-", roundoff_amount=round(abs(whole - exact), 2))
        if customer and received == whole:
            self.paid.append(sale)

    def buy(self, name):
        """Refills what runs out. The bill before the last is paid, of the last one half."""
        supplier = self.store["parties"].first(bussiness_id=self.shop["id"], party_name=name)
        *earlier, last = self.store["bills"].all(party_id=supplier["id"], payment_status=["due", "partial"]) or [None]
        for bought in earlier:
            self._pay(bought, float(bought["balance_due_amount"]))
        if last:
            self._pay(last, round(float(last["balance_due_amount"]) / 2))
        if lines := [self._refill(product) for product in self._shelved(BROUGHT_BY[name])
                     if product["qty"] < 0.5 * self.full[product["id"]]]:
            initials = "".join(word[0] for word in name.split())
            self._bill(lines, PURCHASE, party_id=supplier["id"],
                       invoice_number=f"{initials}/{self.chance.randint(1200, 4800)}")

    def _shelved(self, shelves):
        labels = [self.store["menu_labels"].first(business_id=self.shop["id"], label_name=shelf.label)["id"]
                  for shelf in shelves]
        ids = {link["product_id"] for link in self.store["menu_products"].all(menu_id=labels)}
        return [product for product in self.products if product["product_id"] in ids]

    def _refill(self, product):
        quantity, price = round(self.full[product["id"]] - product["qty"]), product["units"][0]["purchase_price"]
        if product["tracking_type"] == "batch":
            batch = take_in_batch(self.store, product, made=-self.days_ago - 2, expires=90 - self.days_ago)
            return line(product, quantity, price, batch=[
                {"batch_id": batch["id"], "qty": quantity, "price": without_tax(product, price)}])
        if product["tracking_type"] == "imei_serial":
            return line(product, quantity, price, imei_items=[
                {"imei_number": f"SN{self.chance.randint(10 ** 7, 10 ** 8)}"} for _ in range(quantity)])
        return line(product, quantity, price)

    def collect(self):
        """A customer clears all that is open, or pays some of the oldest bill. A few are never asked in time."""
        customer = self.chance.choice(self.customers[2:])
        if owed := self.store["bills"].all(party_id=customer["id"], bill_type=SALE, status=PUBLISHED,
                                           payment_status=["due", "partial"]):
            if self.chance.random() < 0.75:
                for sale in owed:
                    self._pay(sale, float(sale["balance_due_amount"]))
            elif part := float(owed[0]["balance_due_amount"]) // 20 * 10:
                self._pay(owed[0], part)

    def take_back(self):
        """One thing of a bill that was paid."""
        sale = self.paid.pop()
        for sold in self.store["bill_rows"].all(bill_id=sale["id"]):
            if sold["is_inventory_manage"] == STOCK_KEPT and not (sold["batch_id"] or sold["imei_id"]):
                taken = {key: sold[key] for key in ("stock_id", "rate", "gst_pct")}
                return self._bill(
                    [{**taken, "quantity": min(1, float(sold["qty"]))}], SALE_RETURN, party_id=sale["party_id"],
                    ref_bill_id=sale["id"], payment_status=self.chance.choice(["cash", "cash", "upi", "due"]),
                    note=self.chance.choice(REASONS))

    def cancel(self):
        self._bill(self.baskets.fill(2), SALE, CANCELLED, party_id=self.chance.choice(self.customers)["id"])

    def draft(self):
        self._bill(self.baskets.fill(4), SALE, DRAFT, party_id=self.chance.choice(self.customers)["id"])

    def _bill(self, lines, *kind, **form):
        return bill(self.store, self.shop, lines, *kind, **form)

    def _pay(self, bill, amount):
        method, utr = self._money()
        book_payment(self.store, bill, amount, method, local_now().date().isoformat(), utr)

    def _money(self):
        """The method, and the number that a UPI payment has."""
        if self.chance.random() < 0.5:
            return CASH, None
        return UPI, str(self.chance.randint(6 * 10 ** 11, 7 * 10 ** 11))

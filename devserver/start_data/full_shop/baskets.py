"""What customers take from the shelves: only what is there on that day."""

from ...catalogue import STOCK_KEPT
from ...values import local_now
from ..bill_form import line, without_tax
from ..products import KILOGRAM


class Baskets:
    def __init__(self, store, products, chance):
        self.store, self.products, self.chance = store, products, chance
        self.often = [1 / (100 + product["units"][0]["sale_price"]) for product in products]

    def fill(self, size):
        """The lines of a bill. Cheap things are asked for more often."""
        wanted = {product["id"]: product for product in self.chance.choices(self.products, self.often, k=size)}
        return [line for product in wanted.values() if (line := self._take(product))] or self.fill(size)

    def _take(self, product):
        base, *larger = product["units"]
        price, quantity = base["sale_price"], self._quantity(base)
        if product["is_inventory_manage"] == STOCK_KEPT and product["qty"] <= quantity:
            return None
        if product["tracking_type"] == "batch":
            return (batch := self._good_batch(product, quantity)) and line(product, quantity, price, batch=[
                {"batch_id": batch["id"], "qty": quantity, "price": without_tax(product, price)}])
        if product["tracking_type"] == "imei_serial":
            piece = self.store["imei"].first(stock_id=product["id"], status="available")
            return line(product, 1, price, imei_items=[{"imei_id": piece["id"]}])
        if larger and product["qty"] > 2 * larger[0]["conversion_qty"] and self.chance.random() < 0.1:
            return line(product, 1, larger[0]["sale_price"], unit_id=larger[0]["unit_id"])
        return line(product, quantity, price)

    def _quantity(self, unit):
        price = unit["sale_price"]
        if unit["unit_id"] == KILOGRAM:
            return self.chance.choice([1, 1, 2, 5] if price < 100 else [0.25, 0.5, 1])
        return 1 if price > 300 else self.chance.choice([1, 1, 2, 3])

    def _good_batch(self, product, quantity):
        today = local_now().date().isoformat()
        return next((batch for batch in self.store["batches"].all(stock_id=product["id"])
                     if batch["mfg_date"] <= today <= batch["expiry_date"]
                     and batch["qty_received"] - batch["qty_sold"] > quantity), None)

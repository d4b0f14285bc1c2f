"""Puts a product where it is looked for: under its label, with its picture."""

from dataclasses import dataclass

from ...catalogue import add_stock


@dataclass(frozen=True)
class Shelf:
    label: str
    colour: str

    def add(self, store, business, name, picture, units, **fields):
        number = store["stock"].last_id + 1
        row = add_stock(store, business, name, units, sku=f"{business['id']}-{number:04}", **fields)
        self.take_in(store, row, picture)
        return row

    def take_in(self, store, row, picture):
        """The picture is a drawing of pictures/product in a colour of its own."""
        row["thumbnail"], row["images"] = f"{picture}.svg", [f"{picture}.svg"]
        for link in store["menu_products"].all(product_id=row["product_id"]):
            store["menu_products"].remove(link)
        store["menu_products"].add(product_id=row["product_id"], menu_id=self._label(store, row["shop_id"])["id"])

    def _label(self, store, business_id):
        labels = store["menu_labels"]
        return labels.first(business_id=business_id, label_name=self.label) or labels.add(
            business_id=business_id, label_name=self.label, color_code=self.colour, status=True,
            sort_order=labels.count(business_id=business_id) + 1)

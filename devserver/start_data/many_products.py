"""Products by the thousand, to try a large shop."""

from ..catalogue import DEFAULTS, PIECE, unit
from ..values import in_days

BOX = 6
NAMES = ["Basmati rice", "तूर दाल", "Sunflower oil", "चाय पत्ती", "Washing powder", "Neem soap", "हल्दी पाउडर"]
IN_A_BATCH = 50


def add(store, business, count, batches=0):
    """Returns the first and the last stock id. Name, article code and barcode end in the stock id."""
    ids = range(store["stock"].last_id + 1, store["stock"].last_id + 1 + count)
    first_product = store["products"].last_id + 1
    store["products"].add_many({"shop_id": business["id"]} for _ in ids)
    store["stock"].add_many(_product(business, id, product_id, batches)
                            for product_id, id in enumerate(ids, first_product))
    expiries = [in_days(90 * number) for number in range(1, batches + 1)]
    store["batches"].add_many(
        {"stock_id": id, "batch_number": f"B{id}-{number}", "mfg_date": None, "expiry_date": expiry,
         "qty_received": IN_A_BATCH, "qty_sold": 0, "received_unit_id": PIECE, "sale_price": _price(id),
         "purchase_price": _price(id) - 2, "mrp": _price(id)}
        for id in ids for number, expiry in enumerate(expiries, 1))
    return {"first_stock_id": ids.start, "last_stock_id": ids.stop - 1}


def _price(id):
    return 10 + id % 490


def _product(business, id, product_id, batches):
    price = _price(id)
    return {**DEFAULTS, "shop_id": business["id"], "product_id": product_id, "sku": f"MANY-{id:06}",
            "product_name": f"{NAMES[id % len(NAMES)]} {id}", "barcode": f"891{id:09}", "gst_percent": "5.00",
            "units": [unit(PIECE, price, price - 2), unit(BOX, price * 11, (price - 2) * 11, None, 12)],
            "tracking_type": "batch" if batches else "none", "qty": IN_A_BATCH * (batches or 1), "is_low_stock": 0}

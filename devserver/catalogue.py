"""Products of a business: how they are stored, and the record that clients get.

Tables: "stock" (one row for each thing on sale), "batches" and "imei" (its tracked pieces), "products"
(what several variants have in common), "menu_labels" and "menu_products" (which label a product carries).
Whoever changes a quantity, a batch, a serial number or a warning level calls recount() afterwards;
the add_ functions do so themselves.
"""

from datetime import date

from .values import decimal_text, quantity_text

PIECE = 1
UNITS = {  # id: (name, short name)
    PIECE: ("Piece", "PCS"), 2: ("Kilogram", "KG"), 3: ("Litre", "LTR"), 4: ("Packet", "PKT"), 5: ("Bottle", "BTL"),
    6: ("Box", "BOX"), 7: ("Dozen", "DZN"), 8: ("Plate", "PLT"), 9: ("Glass", "GLS"), 10: ("Service", "SRV"),
    11: ("Half plate", "HALF"), 12: ("Gram", "GM"), 13: ("Metre", "MTR"), 14: ("Coil", "COIL"), 15: ("Bag", "BAG"),
    16: ("Carton", "CTN"), 17: ("Strip", "STRIP"), 18: ("Tablet", "TAB")}
STOCK_KEPT, STOCK_NOT_KEPT = 1, 2
GOODS, SERVICE = 1, 2

DEFAULTS = {
    "variant_id": None, "variant_name": None, "description": None, "sku": None, "barcode": None, "hsn": None,
    "product_type": GOODS, "food_type": 0, "sub_category_id": 0, "tracking_type": "none",
    "is_inventory_manage": STOCK_KEPT, "iskot_allow": 0, "sale_discount": "0.00", "wholesale_price": "0.00",
    "min_wholesale_qty": 0, "gst_percent": "0.00", "cess_percent": "0.00", "low_stock_alert": 0, "thumbnail": None,
    "images": [], "qty": 0}


def add_stock(store, business, product_name, units, product_id=None, **fields):
    """Units are the dictionaries that unit() makes; the first one is the base unit."""
    product_id = product_id or store["products"].add(shop_id=business["id"])["id"]
    row = store["stock"].add(shop_id=business["id"], product_id=product_id, product_name=product_name, units=units,
                             **{**DEFAULTS, **fields})
    recount(store, row)
    return row


def add_batch(store, row, batch_number, **fields):
    """It is empty and costs what the product costs, unless the fields say otherwise."""
    base = row["units"][0]
    batch = store["batches"].add(stock_id=row["id"], batch_number=batch_number, **{
        "mfg_date": None, "expiry_date": None, "qty_received": 0, "qty_sold": 0, "received_unit_id": base["unit_id"],
        **{key: base[key] for key in ("sale_price", "purchase_price", "mrp")}, **fields})
    recount(store, row)
    return batch


def add_serial_number(store, row, imei_number, **fields):
    unknown = dict.fromkeys(["serial_number", "batch_number", "purchase_date", "warranty_expiry", "sold_in_bill_id"])
    piece = store["imei"].add(stock_id=row["id"], imei_number=imei_number, status="available", **{**unknown, **fields})
    recount(store, row)
    return piece


def remove_stock(store, row):
    """Bills keep what they need of it."""
    for table in (store["batches"], store["imei"]):
        for tracked in table.all(stock_id=row["id"]):
            table.remove(tracked)
    store["stock"].remove(row)
    if not store["stock"].first(product_id=row["product_id"]):
        for link in store["menu_products"].all(product_id=row["product_id"]):
            store["menu_products"].remove(link)
        store["products"].remove(store["products"].get(row["product_id"]))


def unit(id, sale_price, purchase_price, mrp=None, base_units=1, **marks):
    return {"unit_id": id, "conversion_qty": base_units, "sale_price": sale_price, "purchase_price": purchase_price,
            "mrp": mrp or sale_price, **marks}


def stock_record(store, row):
    """The documented record Stock."""
    base = row["units"][0]
    batches = [batch_record(row, batch) for batch in store["batches"].all(stock_id=row["id"])]
    pieces = store["imei"].all(stock_id=row["id"])
    labels = [store["menu_labels"].get(link["menu_id"])
              for link in store["menu_products"].all(product_id=row["product_id"])]
    tax = float(row["gst_percent"])
    return {
        **row, "stock_id": row["id"], "stock_product_id": row["product_id"], "pos_type": "1", "brand_id": 0,
        "category_id": "0", "menu_label_id": labels[0]["id"] if labels else None,
        "label": [{key: label[key] for key in ("id", "color_code", "label_name")} for label in labels],
        "qty_on_hand": quantity_text(row["qty"]), "unit_type": UNITS[base["unit_id"]][0],
        "CustomsalePrice": decimal_text(base["sale_price"]),
        "CustomsalepurchasePrice": decimal_text(base["purchase_price"]),
        **{key: base[key] for key in ("sale_price", "purchase_price", "mrp")},
        "purchase_price_type": 1, "sale_price_type": 1, "gstAmount": f"{base['sale_price'] * tax / (100 + tax):.2f}",
        "last_updated": row["updatedAt"], "units": unit_records(row["units"]), "batches": batches, "imei": pieces}


def recount(store, row):
    """Of tracked products the quantity is what their batches or numbers add up to.

    It is stored, so that low stock is found without looking at every product.
    """
    if row["tracking_type"] == "batch":
        row["qty"] = sum(batch["qty_received"] - batch["qty_sold"] for batch in store["batches"].all(stock_id=row["id"]))
    elif row["tracking_type"] == "imei_serial":
        row["qty"] = store["imei"].count(stock_id=row["id"], status="available")
    row["is_low_stock"] = int(row["is_inventory_manage"] == STOCK_KEPT and row["qty"] <= row["low_stock_alert"])


def unit_records(units):
    """Without a mark, the base unit is the one taken first."""
    base = units[0]["unit_id"]
    first = {mark: next((unit for unit in units if unit.get(mark)), units[0])
             for mark in ("is_default_sale", "is_default_purchase")}
    return [{**unit, "unit_name": UNITS[unit["unit_id"]][0], "unit_short_name": UNITS[unit["unit_id"]][1],
             "unit_order": order, "is_base": int(order == 0), "parent_unit_id": base if order else None,
             "base_qty": unit["conversion_qty"], "allow_sale": 1, "allow_purchase": 1,
             **{mark: int(unit is marked) for mark, marked in first.items()}}
            for order, unit in enumerate(units)]


def batch_record(row, batch):
    days = (date.fromisoformat(batch["expiry_date"]) - date.today()).days if batch["expiry_date"] else None
    prices = {key: batch[key] for key in ("sale_price", "purchase_price", "mrp")}
    own = {unit["unit_id"]: unit for unit in batch.get("unit_pricing", [])}  # where a box is cheaper than its pieces
    units = [{**unit, **{key: price * unit["conversion_qty"] for key, price in prices.items()},
              **own.get(unit["unit_id"], {})} for unit in row["units"]]
    return {**batch, "batch_id": batch["id"], "qty_remaining": batch["qty_received"] - batch["qty_sold"],
            "days_to_expiry": days, "is_expired": int(days is not None and days < 0),
            "is_expiring_soon": int(days is not None and 0 <= days <= 30), "unit_pricing": unit_records(units)}

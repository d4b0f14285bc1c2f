"""Brings a ProductForm into a product. What the form doesn't name stays as it is."""

import json

from . import reading
from .calls import Refusal
from .catalogue import GOODS, SERVICE, STOCK_KEPT, STOCK_NOT_KEPT, UNITS, add_batch, add_serial_number, recount
from .values import as_text, decimal_text, now

TEXTS = ("product_name", "variant_name", "description", "sku", "barcode", "hsn")
CODES = {"product_type": (GOODS, SERVICE), "food_type": (0, 1, 2), "iskot_allow": (0, 1),
         "is_inventory_manage": (STOCK_KEPT, STOCK_NOT_KEPT)}
WHOLE_NUMBERS = ("sub_category_id", "min_wholesale_qty", "low_stock_alert")
DECIMALS = ("sale_discount", "wholesale_price", "gst_percent", "cess_percent")
PRICES = ("sale_price", "purchase_price", "mrp")


def apply(request, row):
    store, form = request.store, request.fields
    _plain_fields(store, row, form)
    _units(row, form)
    _tracking(store, row, form)
    if "qty" in form and row["tracking_type"] == "none":
        row["qty"] = reading.number(form, "qty")
    if "batches" in form:
        _batches(store, row, reading.objects(_listed(form, "batches"), "batches"))
    if "imei" in form:
        _serial_numbers(store, row, reading.objects(_listed(form, "imei"), "imei"))
    if "menu_label_id" in form:
        _menu_label(store, row, reading.whole_number(form, "menu_label_id"))
    _pictures(request, row)
    row["updatedAt"] = now()
    recount(store, row)


def _listed(form, key):
    """In a form a list is JSON text."""
    try:
        value = json.loads(form[key]) if isinstance(form[key], str) else form[key]
    except ValueError:
        value = None
    if not isinstance(value, list):
        raise Refusal(f"{key} can't be read")
    return value


def _plain_fields(store, row, form):
    row.update({key: as_text(form[key]) for key in TEXTS if key in form})
    row.update({key: reading.whole_number(form, key) for key in (*CODES, *WHOLE_NUMBERS) if key in form})
    row.update({key: decimal_text(reading.number(form, key)) for key in DECIMALS if key in form})
    if not row["product_name"]:
        raise Refusal("product_name is missing")
    for key, known in CODES.items():
        if row[key] not in known:
            raise Refusal(f"Unknown {key}")
    if row["sku"] and store["stock"].count(shop_id=row["shop_id"], sku=row["sku"]) > 1:
        raise Refusal("This item code is already in use")


def _prices(fields):
    return {key: reading.number(fields, key) for key in PRICES if key in fields}


def _units(row, form):
    if "units" not in form:
        row["units"][0].update(_prices(form))
        if name := as_text(form.get("unit_type")):
            row["units"][0]["unit_id"] = next((id for id, names in UNITS.items() if names[0] == name), None)
    else:
        row["units"] = [{
            **dict.fromkeys(PRICES, 0), **_prices(sent),
            **{key: reading.whole_number(sent, key)
               for key in ("unit_id", "conversion_qty", "is_default_sale", "is_default_purchase")}}
            for sent in sorted(reading.objects(_listed(form, "units"), "units"), key=lambda u: u.get("is_base") != 1)]
    ids, sizes = ([unit[key] for unit in row["units"]] for key in ("unit_id", "conversion_qty"))
    if not set(ids) <= set(UNITS):
        raise Refusal("Unknown unit")
    if len(set(ids)) < len(ids) or sizes[:1] != [1] or 0 in sizes:
        raise Refusal("The units don't fit together")


def _tracking(store, row, form):
    tracking = as_text(form.get("tracking_type")) or row["tracking_type"]
    if tracking == row["tracking_type"]:
        return
    if tracking not in ("none", "batch", "imei_serial"):
        raise Refusal("Unknown tracking_type")
    if store["bill_rows"].first(stock_id=row["id"]):
        raise Refusal("The tracking can't be changed once stock was moved")
    for table in (store["batches"], store["imei"]):
        for tracked in table.all(stock_id=row["id"]):
            table.remove(tracked)
    row.update(tracking_type=tracking, qty=0)


def _batches(store, row, forms):
    if forms and row["tracking_type"] != "batch":
        raise Refusal("This product has no batches")
    left = {batch["id"]: batch for batch in store["batches"].all(stock_id=row["id"])}
    sizes = {unit["unit_id"]: unit["conversion_qty"] for unit in row["units"]}
    names = [as_text(form.get("batch_number")) for form in forms]
    if not all(names) or len(set(names)) < len(names):
        raise Refusal("Each batch needs a number of its own")
    for name, form in zip(names, forms):
        id, unit = (reading.whole_number(form, key) for key in ("batch_id", "received_unit_id"))
        unit = unit or row["units"][0]["unit_id"]
        if not (batch := left.pop(id, None) if id else add_batch(store, row, name)):
            raise Refusal("Batch not found")
        if unit not in sizes:
            raise Refusal("Unknown unit")
        received = reading.whole_number(form, "qty_received") * sizes[unit]
        if received < min(batch["qty_sold"], batch["qty_received"]):
            raise Refusal(f"More than that has been sold of {name}")
        batch.update(
            batch_number=name, qty_received=received, received_unit_id=unit, **_prices(form),
            **{key: reading.day(form, key) if form.get(key) else None for key in ("mfg_date", "expiry_date")},
            unit_pricing=[{"unit_id": reading.whole_number(own, "unit_id"), **_prices(own)}
                          for own in reading.objects(form.get("unit_pricing"), "unit_pricing")])
    for batch in left.values():
        if not batch["qty_sold"]:
            store["batches"].remove(batch)


def _serial_numbers(store, row, forms):
    if forms and row["tracking_type"] != "imei_serial":
        raise Refusal("This product has no serial numbers")
    left = {piece["id"]: piece for piece in store["imei"].all(stock_id=row["id"])}
    for form in forms:
        if not (number := as_text(form.get("imei_number"))):
            raise Refusal("imei_number is missing")
        if piece := left.pop(reading.whole_number(form, "id"), None):
            piece["imei_number"] = number
        else:
            add_serial_number(store, row, number)
    for piece in left.values():
        if piece["status"] != "sold":
            store["imei"].remove(piece)
    numbers = [piece["imei_number"] for piece in store["imei"].all(stock_id=row["id"])]
    if len(set(numbers)) < len(numbers):
        raise Refusal("A serial number is there twice")


def _menu_label(store, row, id):
    if id and not store["menu_labels"].first(id=id, business_id=row["shop_id"]):
        raise Refusal("Menu label not found")
    for link in store["menu_products"].all(product_id=row["product_id"]):
        store["menu_products"].remove(link)
    if id:
        store["menu_products"].add(product_id=row["product_id"], menu_id=id)


def _pictures(request, row):
    gone = _listed(request.fields, "remove_images") if "remove_images" in request.fields else []
    kept = {key: [request.server.pictures.keep("product", file) for file in request.files.get(key, [])]
            for key in ("thumbnail", "images")}
    row["images"] = [name for name in row["images"] if name not in gone] + kept["images"]
    row["thumbnail"] = next(iter(kept["thumbnail"]), None if row["thumbnail"] in gone else row["thumbnail"])

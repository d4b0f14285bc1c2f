"""The rows of a bill: one for each batch or serial number of a line, else one for the line."""

import json
from dataclasses import dataclass, replace

from ..calls import Refusal
from ..catalogue import STOCK_NOT_KEPT, UNITS
from ..reading import number, objects, of_business, whole_number
from ..values import as_text, decimal_text, money


@dataclass
class Row:
    stock_id: int
    product: dict  # None if it was deleted while it was on the bill: it is billed all the same
    name: str
    hsn: str
    qty: float
    rate: float  # without tax
    gst_pct: float
    unit_id: int
    base_qty: float
    batch_number: str = None
    batch: dict = None  # None if the stock doesn't know it
    imei_number: str = None
    piece: dict = None  # likewise


def read_rows(store, business, form):
    try:
        lines = objects(json.loads(as_text(form.get("products")) or "[]"), "products")
    except (json.JSONDecodeError, RecursionError):
        raise Refusal("products can't be read") from None
    rows = [row for line in lines for row in _rows_of(store, business, line) if row.qty]
    if not rows:
        raise Refusal("Add at least one item")
    return rows


def _rows_of(store, business, line):
    stock_id, qty = whole_number(line, "stock_id"), number(line, "quantity")
    product = of_business(store, business, store["stock"].get(stock_id), "shop_id")
    unit_id, conversion = _unit(product, whole_number(line, "unit_id"))
    whole = Row(stock_id, product, as_text(line.get("product_name")) or (product or {}).get("product_name", ""),
                as_text(line.get("hsn")), qty, number(line, "rate"), number(line, "gst_pct"), unit_id,
                number(line, "stock_reduce_qty", qty * conversion))
    if batches := objects(line.get("batch"), "batch"):
        return [_batch_row(store, whole, sent) for sent in batches]
    if numbers := objects(line.get("imei_items"), "imei_items"):
        if len(numbers) != qty:
            raise Refusal(f"{whole.name} needs one serial number for each piece")
        return [_serial_row(store, whole, sent) for sent in numbers]
    return [whole]


def _batch_row(store, whole, sent):
    """Quantity, unit and price are the batch's own: the line's rate is only their average."""
    name, qty = as_text(sent.get("batch_number")) or "", whole_number(sent, "qty")
    batch = _tracked(store["batches"], whole, whole_number(sent, "batch_id"), batch_number=name)
    by_name = next((id for id, (_, short) in UNITS.items() if short == str(sent.get("unit")).upper()), None)
    unit_id, conversion = _unit(whole.product, whole_number(sent, "unit_id", by_name))
    return replace(whole, qty=qty, rate=number(sent, "price"), unit_id=unit_id, batch=batch,
                   base_qty=whole_number(sent, "base_qty", qty * conversion),
                   batch_number=batch["batch_number"] if batch else name)


def _serial_row(store, whole, sent):
    text = as_text(sent.get("imei_number")) or ""
    piece = _tracked(store["imei"], whole, whole_number(sent, "imei_id"), imei_number=text)
    if not (piece or text):
        raise Refusal(f"A serial number of {whole.name} is empty")
    return replace(whole, qty=1, base_qty=1, piece=piece, imei_number=piece["imei_number"] if piece else text)


def _tracked(table, row, id, **name):
    """The product's batch or serial number with that id, else the one with that name."""
    return table.first(id=id, stock_id=row.stock_id) or table.first(stock_id=row.stock_id, **name)


def _unit(product, id):
    """Its id and how many base units it holds. Without an id it is the base unit."""
    for unit in product["units"] if product else []:
        if not id or unit["unit_id"] == id:
            return unit["unit_id"], unit["conversion_qty"]
    return id if id in UNITS else None, 1


def add_row(store, bill, row):
    """Stores the documented record BillRow."""
    product, batch, piece = row.product or {}, row.batch or {}, row.piece or {}
    unit_name, unit_short_name = UNITS.get(row.unit_id, (None, None))
    tax = row.qty * row.rate * row.gst_pct / 100
    return store["bill_rows"].add(
        bill_id=bill["id"], stock_id=row.stock_id, product_name=row.name, variant_name=product.get("variant_name"),
        sku=product.get("sku"), hsn_code=row.hsn or product.get("hsn"), qty=decimal_text(row.qty),
        rate=decimal_text(row.rate), gst_pct=decimal_text(row.gst_pct), gst_amount=money(tax),
        total_amount=money(row.qty * row.rate + tax), unit_id=row.unit_id, unit_name=unit_name,
        unit_short_name=unit_short_name, base_qty=row.base_qty,
        is_inventory_manage=product.get("is_inventory_manage", STOCK_NOT_KEPT),
        batch_id=batch.get("id"), batch_number=row.batch_number, mfg_date=batch.get("mfg_date"),
        expiry_date=batch.get("expiry_date"), imei_id=piece.get("id"), imei_number=row.imei_number,
        serial_number=piece.get("serial_number"), warranty_expiry=piece.get("warranty_expiry"))

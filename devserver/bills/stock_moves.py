"""What a row of a bill does to the stock."""

from ..calls import Refusal
from ..catalogue import STOCK_KEPT, add_batch, add_serial_number, recount
from ..values import now
from . import PURCHASE, SALE


def move_stock(store, bill, row):
    """On a purchase the row gets the batch or serial number that is made for it."""
    product = row.product
    if not product or product["is_inventory_manage"] != STOCK_KEPT:
        return
    if product["tracking_type"] == "batch":
        _move_batch(store, bill, row)
    elif product["tracking_type"] == "imei_serial":
        _move_piece(store, bill, row)
    else:
        product["qty"] = round(product["qty"] + (-row.base_qty if bill["bill_type"] == SALE else row.base_qty), 6)
    product["updatedAt"] = now()
    recount(store, product)


def _move_batch(store, bill, row):
    quantity = round(row.base_qty)
    if bill["bill_type"] != PURCHASE:
        if row.batch:
            row.batch["qty_sold"] += quantity if bill["bill_type"] == SALE else -quantity
    elif row.batch_number is not None:
        row.batch = (row.batch or store["batches"].first(stock_id=row.stock_id, batch_number=row.batch_number)
                     or _new_batch(store, row))
        row.batch["qty_received"] += quantity


def _new_batch(store, row):
    paid = row.qty * row.rate * (1 + row.gst_pct / 100)
    return add_batch(store, row.product, row.batch_number, purchase_price=round(paid / (row.base_qty or 1), 2))


def _move_piece(store, bill, row):
    if bill["bill_type"] == PURCHASE and row.imei_number:
        row.piece = (row.piece or store["imei"].first(stock_id=row.stock_id, imei_number=row.imei_number)
                     or add_serial_number(store, row.product, row.imei_number, purchase_date=bill["invoice_date"]))
    if not row.piece:
        return
    if bill["bill_type"] != SALE:
        row.piece.update(status="available", sold_in_bill_id=None)
    elif row.piece["status"] == "sold":
        raise Refusal(f"{row.imei_number} is already sold")
    else:
        row.piece.update(status="sold", sold_in_bill_id=bill["id"])

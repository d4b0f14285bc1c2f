"""Bills are written as a client writes them, from prices with tax."""

import json

from ..bills import PUBLISHED, SALE
from ..bills.saving import save_bill


def line(product, quantity, price, **more):
    return {"stock_id": product["id"], "quantity": str(quantity), "rate": without_tax(product, price),
            "gst_pct": float(product["gst_percent"]), **more}


def without_tax(product, price):
    return price / (1 + float(product["gst_percent"]) / 100)


def bill(store, business, lines, bill_type=SALE, status=PUBLISHED, **form):
    return save_bill(store, business, {"bill_type": bill_type, "products": json.dumps(lines), **form}, status)

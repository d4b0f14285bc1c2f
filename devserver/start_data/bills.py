"""The last days' bills, saved as a client's are. The purchase brings just what the sales take away."""

import json
from datetime import date, timedelta

from ..areas.upi_ids import add_upi_id
from ..bills import CANCELLED, DRAFT, PUBLISHED, PURCHASE, SALE, SALE_RETURN
from ..bills.saving import save_bill
from .products import BOX, HALF_PLATE, PIECE, PLATE

RAMESH, IMRAN, WHOLESALER = 1, 2, 3
UPI = 2
JUICE = "आम का रस 200 ml"


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    for address in ("sharmakirana@okbank", "9876543210@upi"):
        add_upi_id(store, shop, address)

    products = {row["product_name"]: row for row in store["stock"].all()}

    def without_tax(name, price):
        return price / (1 + float(products[name]["gst_percent"]) / 100)

    def line(name, quantity, price, **more):
        return {"stock_id": products[name]["id"], "quantity": str(quantity), "rate": without_tax(name, price),
                "gst_pct": float(products[name]["gst_percent"]), **more}

    def cookers(price):
        return line("Pressure cooker 3 l", 3, price, imei_items=[{"imei_number": f"PC3L2500{n}"} for n in (1, 2, 3)])

    def juice(box_price, piece_price):
        """Two boxes of one batch and three pieces of another."""
        return line(JUICE, 5, (2 * box_price + 3 * piece_price) / 5, batch=[
            {"batch_number": "AR-01", "qty": 2, "unit_id": BOX, "price": without_tax(JUICE, box_price)},
            {"batch_number": "AR-02", "qty": 3, "unit_id": PIECE, "price": without_tax(JUICE, piece_price)}])

    def bill(business, days_ago, time, lines, bill_type=SALE, status=PUBLISHED, **form):
        return save_bill(store, business, {
            "bill_type": bill_type, "products": json.dumps(lines), "invoice_time": f"{time}:00",
            "invoice_date": (date.today() - timedelta(days=days_ago)).isoformat(), **form}, status)

    bill(shop, 9, "09:15", [cookers(1180), juice(96, 8), line("तूर दाल", 3, 142), line("Basmati rice", 5, 96)],
         PURCHASE, party_id=WHOLESALER, invoice_number="GWT/2291")
    bill(shop, 6, "11:40", [line("तूर दाल", 2, 168), juice(120, 11), cookers(1450)],
         party_id=RAMESH, extra_charges=[{"charge_name": "घर पहुँच सेवा", "amount": 50, "gst_pct": 18}],
         discount_value=17.5, discount_type="flat", roundoff_type="-", roundoff_amount=0.5, received_amount=3000,
         note="बाकी अगले हफ़्ते")
    bill(shop, 4, "18:05", [line("Basmati rice", 5, 120)], party_id=IMRAN, received_amount=600, payment_mode=UPI,
         utr="612345678901")
    returned = bill(shop, 3, "10:20", [line("Washing powder 1 kg", 1, 110)], party_id=IMRAN, received_amount=110)
    bill(shop, 2, "10:45", [line("Washing powder 1 kg", 1, 110)], SALE_RETURN, party_id=IMRAN,
         ref_bill_id=returned["id"], payment_status="cash", note="Torn packet")
    bill(shop, 1, "16:30", [line("Sunflower oil 1 l", 1, 1680, unit_id=BOX)], status=DRAFT, party_id=RAMESH)
    bill(shop, 1, "19:10", [line("Eggs", 6, 7)], status=CANCELLED, party_id=RAMESH)
    bill(shop, 0, "08:05", [line("तूर दाल", 1, 168)], party_id=0, received_amount=168)
    bill(restaurant, 0, "13:25", [line("छोले चावल", 1, 70, unit_id=HALF_PLATE), line("छोले चावल", 1, 120, unit_id=PLATE),
                                  line("अदरक चाय", 2, 25)],
         party_name="Walk In Customer", extra_charges=[{"charge_name": "Packing", "amount": 20, "gst_pct": 5}],
         received_amount=261)

"""The last days' bills. The purchase brings just what the sales take away."""

from functools import partial

from ..bills import CANCELLED, DRAFT, PURCHASE, SALE_RETURN
from ..values import in_days
from . import bill_form
from .bill_form import without_tax
from .products import BOX, HALF_PLATE, PIECE, PLATE

RAMESH, IMRAN, WHOLESALER = 1, 2, 3
UPI = 2


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    products = {row["product_name"]: row for row in store["stock"].all()}

    def line(name, quantity, price, **more):
        return bill_form.line(products[name], quantity, price, **more)

    def cookers(price):
        return line("Pressure cooker 3 l", 3, price, imei_items=[{"imei_number": f"PC3L2500{n}"} for n in (1, 2, 3)])

    def juice(box_price, piece_price):
        """Two boxes of one batch and three pieces of another."""
        name = "आम का रस 200 ml"
        price = partial(without_tax, products[name])
        return line(name, 5, (2 * box_price + 3 * piece_price) / 5, batch=[
            {"batch_number": "AR-01", "qty": 2, "unit_id": BOX, "price": price(box_price)},
            {"batch_number": "AR-02", "qty": 3, "unit_id": PIECE, "price": price(piece_price)}])

    def bill(business, days_ago, time, lines, *kind, **form):
        return bill_form.bill(store, business, lines, *kind, invoice_date=in_days(-days_ago), invoice_time=f"{time}:00",
                              **form)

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

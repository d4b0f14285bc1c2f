"""Goods of which a server may say so little that a user notices. Under "told" stands what is said in place of the truth."""

from ..catalogue import STOCK_NOT_KEPT, add_batch, add_serial_number, add_stock, unit
from ..values import in_days
from .products import BOTTLE, BOX, KILOGRAM, PIECE, PLATE, VEG

WITHOUT_STOCK_ID, NUMBER_WITHOUT_ID = "Rose soap", "MG-2"


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    no_price = {"sale_price": None}

    add_stock(store, shop, "Jaggery", [{**unit(KILOGRAM, 60, 48), "told": no_price}], qty=20,
              told={**no_price, "CustomsalePrice": None})
    neem_soap = store["stock"].first(variant_name="75 g")
    add_stock(store, shop, WITHOUT_STOCK_ID, [unit(PIECE, 58, 47)], qty=25,
              told={"stock_id": None, "product_id": neem_soap["id"]})
    add_stock(store, shop, "Ghee 1 l", [{**unit(BOTTLE, 640, 560), "told": {"unit_id": None}}, unit(BOX, 7500, 6600, None, 12)],
              qty=36, barcode="890100000070")

    honey = add_stock(store, shop, "Honey 500 g", [unit(BOTTLE, 210, 170)], tracking_type="batch")
    add_batch(store, honey, "HN-01", expiry_date=in_days(200), qty_received=10)
    add_batch(store, honey, "HN-02", expiry_date=in_days(300), qty_received=10, told={**no_price, "unit_pricing": None})

    grinder = add_stock(store, shop, "Mixer grinder", [unit(PIECE, 2400, 1900)], tracking_type="imei_serial")
    add_serial_number(store, grinder, "MG-1")
    add_serial_number(store, grinder, NUMBER_WITHOUT_ID, told={"id": None})

    add_stock(store, restaurant, "Thali", [unit(PLATE, 150, 60)], food_type=VEG, gst_percent="5.00", iskot_allow=1,
              is_inventory_manage=STOCK_NOT_KEPT, told={"pos_type": "2"})

"""What Asha Sharma sells in her shop, and what her restaurant cooks."""

from ..areas.units import unit_choice
from ..catalogue import SERVICE, STOCK_NOT_KEPT, add_batch, add_serial_number, add_stock, unit
from ..values import in_days

PIECE, KILOGRAM, LITRE, PACKET, BOTTLE, BOX, DOZEN, PLATE, GLASS, SERVICE_UNIT, HALF_PLATE = range(1, 12)
VEG, NON_VEG = 1, 2


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    _loose_and_packed(store, shop)
    _tracked(store, shop)
    _menu(store, restaurant)
    _in_two_units(store, shop, restaurant)
    _from_the_fridge(store, restaurant)
    for business in (shop, restaurant):
        choose_units(store, business)


def choose_units(store, business):
    """Those of its products."""
    unit_choice(store, business)["unit_ids"] = sorted(
        {unit["unit_id"] for row in store["stock"].all(shop_id=business["id"]) for unit in row["units"]})


def _loose_and_packed(store, shop):
    for number, (name, units, tax, quantity, alert) in enumerate([
        ("Basmati rice", [unit(KILOGRAM, 120, 96, 135)], "5.00", 82.5, 20),
        ("तूर दाल", [unit(KILOGRAM, 168, 142, 180)], "5.00", 34, 10),
        ("Onions", [unit(KILOGRAM, 32, 22)], "0.00", 12.5, 15),
        ("Sunflower oil 1 l", [unit(BOTTLE, 145, 128, 155), unit(BOX, 1680, 1500, 1860, 12)], "5.00", 46, 12),
        ("ग्लूकोज़ बिस्कुट 100 g", [unit(PACKET, 10, 8.4, 10), unit(BOX, 460, 400, 480, 48)], "5.00", 190, 48),
        ("Eggs", [unit(PIECE, 7, 5.5), unit(DOZEN, 80, 64, None, 12)], "0.00", 96, 24),
        ("Washing powder 1 kg", [unit(PACKET, 110, 91, 118)], "18.00", 4, 6),
        ("चाय पत्ती 250 g", [unit(PACKET, 140, 118, 150)], "5.00", 27, 8),
        ("Notebook, 172 pages", [unit(PIECE, 45, 33, 50)], "0.00", 60, 10),
    ], 1):
        add_stock(store, shop, name, units, gst_percent=tax, qty=quantity, low_stock_alert=alert,
                  sku=f"KIR-{number:03}", barcode=f"89010000{number:04}" if units[0]["unit_id"] != KILOGRAM else None)
    soap = add_stock(store, shop, "Neem soap", [unit(PIECE, 38, 30, 40)], variant_id=1, variant_name="75 g", qty=40,
                     gst_percent="5.00", low_stock_alert=10, sku="KIR-020")
    add_stock(store, shop, "Neem soap", [unit(PIECE, 58, 47, 60)], variant_id=2, variant_name="125 g", qty=25,
              gst_percent="5.00", low_stock_alert=10, sku="KIR-021", product_id=soap["product_id"])
    add_stock(store, shop, "Home delivery", [unit(SERVICE_UNIT, 30, 0)], product_type=SERVICE, gst_percent="18.00",
              is_inventory_manage=STOCK_NOT_KEPT, sku="KIR-030")


def _tracked(store, shop):
    milk = add_stock(store, shop, "Paneer 200 g", [unit(PACKET, 95, 80, 100)], gst_percent="0.00", sku="KIR-040",
                     tracking_type="batch", low_stock_alert=5, barcode="890100000040")
    for number, (made, expires, received, sold) in enumerate([(-40, -4, 20, 17), (-12, 12, 30, 8), (-3, 45, 30, 0)], 1):
        add_batch(store, milk, f"PN-{number:02}", mfg_date=in_days(made), expiry_date=in_days(expires), qty_received=received,
                  qty_sold=sold)
    cooker = add_stock(store, shop, "Pressure cooker 3 l", [unit(PIECE, 1450, 1180, 1600)], gst_percent="12.00",
                       tracking_type="imei_serial", low_stock_alert=1, sku="KIR-050", hsn="7615")
    for number in range(1, 5):
        add_serial_number(store, cooker, f"PC3L2600{number}", purchase_date=in_days(-30), warranty_expiry=in_days(700))


def _menu(store, restaurant):
    menu = {
        ("नाश्ता", "#F2A13B"): [("Masala dosa", 90, VEG), ("इडली सांभर", 60, VEG), ("Poha", 40, VEG)],
        ("Main course", "#3E9B6E"): [("दाल मखनी", 190, VEG), ("Paneer tikka", 240, VEG), ("Chicken biryani", 280, NON_VEG),
                                     ("Tandoori roti", 18, VEG)],
        ("Drinks", "#336FBF"): [("अदरक चाय", 25, VEG), ("Mango lassi", 80, VEG), ("Fresh lime soda", 60, VEG)]}
    for order, ((label, colour), dishes) in enumerate(menu.items(), 1):
        row = store["menu_labels"].add(business_id=restaurant["id"], label_name=label, color_code=colour,
                                       sort_order=order, status=True)
        for name, price, food_type in dishes:
            base = unit(GLASS if label == "Drinks" else PLATE, price, round(price * 0.4))
            dish = add_stock(store, restaurant, name, [base], food_type=food_type, gst_percent="5.00", iskot_allow=1,
                             is_inventory_manage=STOCK_NOT_KEPT, hsn="996331")
            store["menu_products"].add(product_id=dish["product_id"], menu_id=row["id"])


def _in_two_units(store, shop, restaurant):
    box = unit(BOX, 120, 96, 144, 12)
    juice = add_stock(store, shop, "आम का रस 200 ml", [unit(PIECE, 11, 8, 12), box], gst_percent="12.00", sku="KIR-060",
                      tracking_type="batch", low_stock_alert=12, barcode="890100000060", hsn="2202")
    for number, (expires, received) in enumerate([(60, 48), (150, 36)], 1):
        add_batch(store, juice, f"AR-{number:02}", mfg_date=in_days(expires - 180), expiry_date=in_days(expires),
                  qty_received=received, unit_pricing=[box])
    dish = add_stock(store, restaurant, "छोले चावल", [unit(HALF_PLATE, 70, 28), unit(PLATE, 120, 48, None, 2)],
                     food_type=VEG, gst_percent="5.00", iskot_allow=1, is_inventory_manage=STOCK_NOT_KEPT, hsn="996331")
    main_course = next(label for label in store["menu_labels"].all() if label["label_name"] == "Main course")
    store["menu_products"].add(product_id=dish["product_id"], menu_id=main_course["id"])


def _from_the_fridge(store, restaurant):
    """Counted in stock, and never seen by the kitchen."""
    drinks, product_id = store["menu_labels"].first(label_name="Drinks"), None
    for variant, (size, price) in enumerate([("500 ml", 10), ("1 l", 20)], 3):
        product_id = add_stock(store, restaurant, "Mineral water", [unit(BOTTLE, price, price * 0.6)], product_id,
                               variant_id=variant, variant_name=size, gst_percent="18.00", qty=48, low_stock_alert=12,
                               hsn="2201")["product_id"]
    store["menu_products"].add(product_id=product_id, menu_id=drinks["id"])

"""What stands on the shelves of the kirana store, under the labels that its counter knows it by."""

from ...catalogue import SERVICE, STOCK_NOT_KEPT, add_batch, add_serial_number, unit
from ...values import in_days
from ..products import BOTTLE, BOX, KILOGRAM, PACKET, PIECE, SERVICE_UNIT, choose_units
from .shelves import Shelf, put_up

SHELVES = GRAINS, STAPLES, SNACKS, DAIRY, FRESH, DAILY, HOME, SERVICES = (
    Shelf("Rice, flour, dal", "#C98A3C"), Shelf("तेल, मसाले, चीनी", "#D9432F"),
    Shelf("Biscuits, snacks, drinks", "#8A4FB0"), Shelf("Dairy and eggs", "#3D7FC4"), Shelf("सब्ज़ी, फल", "#6F9B4B"),
    Shelf("Soap and care", "#4AA58A"), Shelf("Kitchen and home", "#7B8794"), Shelf("Services", "#2F8F83"))

STRIP, TABLET = 17, 18

# Name, picture, unit, price, purchase price, MRP, GST, what a full shelf holds, and how many make a box.
SOLD = {
    GRAINS: [
        ("Kolam rice", "sack-b98a52", KILOGRAM, 62, 51, 68, 0, 120),
        ("Indrayani rice", "sack-7e9a55", KILOGRAM, 74, 62, 80, 0, 90),
        ("गेहूँ का आटा 5 kg", "sack-d2a04c", PACKET, 245, 218, 260, 5, 24),
        ("Besan 500 g", "packet-e0b030", PACKET, 58, 48, 62, 5, 30),
        ("रवा 500 g", "packet-e8c56a", PACKET, 32, 26, 35, 5, 30),
        ("Poha, thick", "heap-eadfbf", KILOGRAM, 64, 52, 70, 0, 25),
        ("मूंग दाल", "heap-dfc23c", KILOGRAM, 128, 110, 138, 0, 40),
        ("चना दाल", "heap-d99a20", KILOGRAM, 92, 78, 98, 0, 40),
        ("Masoor dal", "heap-d9682c", KILOGRAM, 98, 83, 105, 0, 30),
        ("काबुली चना", "heap-e3c48c", KILOGRAM, 140, 118, 150, 0, 25),
        ("Rajma", "heap-8e3b2f", KILOGRAM, 156, 132, 168, 0, 20),
        ("साबूदाना", "heap-e9e6dc", KILOGRAM, 88, 72, 95, 0, 20),
        ("Jowar flour 1 kg", "sack-a5a08a", PACKET, 58, 47, 62, 0, 20)],
    STAPLES: [
        ("Sugar", "heap-dfe5ea", KILOGRAM, 46, 41.5, 48, 5, 100),
        ("गुड़", "heap-a8642a", KILOGRAM, 68, 55, 75, 0, 25),
        ("Iodised salt 1 kg", "packet-3d7fc4", PACKET, 28, 23.5, 30, 0, 60, 25),
        ("Groundnut oil 1 l", "bottle-d98e1c", BOTTLE, 192, 174, 205, 5, 36, 12),
        ("सरसों का तेल 1 l", "bottle-c9a21a", BOTTLE, 168, 152, 180, 5, 24, 12),
        ("हल्दी पाउडर 100 g", "packet-e5a412", PACKET, 34, 26, 36, 5, 40),
        ("Red chilli powder 100 g", "packet-c5281e", PACKET, 48, 37, 50, 5, 40),
        ("गरम मसाला 50 g", "box-8a4a24", PACKET, 52, 41, 55, 5, 30),
        ("जीरा", "heap-a08050", KILOGRAM, 380, 315, 420, 5, 6),
        ("Mustard seeds", "heap-4f3a34", KILOGRAM, 120, 94, 130, 5, 6),
        ("Mango pickle 400 g", "jar-d98a1e", PIECE, 125, 101, 135, 12, 18),
        ("Filter coffee 200 g", "jar-6b4226", PIECE, 160, 134, 170, 5, 15),
        ("Tomato ketchup 500 g", "bottle-c9281e", BOTTLE, 118, 96, 125, 12, 18)],
    SNACKS: [
        ("Marie biscuits 200 g", "biscuits-d9a34a", PACKET, 30, 25, 30, 18, 72, 36),
        ("नमकीन मिक्स 200 g", "packet-e07a1e", PACKET, 55, 44, 58, 12, 40),
        ("Potato chips 52 g", "packet-f0b41c", PACKET, 20, 16.8, 20, 12, 90, 30),
        ("Instant noodles 70 g", "packet-e8c21a", PACKET, 14, 11.9, 14, 12, 120, 48),
        ("खाखरा 200 g", "box-c98a3c", PACKET, 70, 56, 75, 5, 20),
        ("Milk chocolate 40 g", "biscuits-5a2f7e", PIECE, 40, 33, 40, 18, 48, 24),
        ("Rusk 300 g", "packet-b9752f", PACKET, 48, 39, 50, 5, 24),
        ("Lemon drink 600 ml", "bottle-8fb52a", BOTTLE, 40, 32, 40, 28, 48, 24),
        ("Packaged water 1 l", "bottle-3fa0d0", BOTTLE, 20, 11, 20, 18, 60, 12)],
    DAILY: [
        ("Toothpaste 150 g", "tube-d23b4e", PIECE, 98, 80, 105, 18, 24),
        ("Toothbrush, soft", "brush-2c93b8", PIECE, 30, 21, 35, 18, 36),
        ("Coconut hair oil 200 ml", "bottle-2f7fc4", BOTTLE, 98, 82, 104, 18, 24),
        ("Shampoo 180 ml", "bottle-7a3f9a", BOTTLE, 145, 118, 155, 18, 15),
        ("Dishwash bar 200 g", "soap-8fb52a", PIECE, 20, 16.2, 20, 18, 60),
        ("कपड़े धोने का साबुन", "soap-3d7fc4", PIECE, 12, 9.6, 12, 18, 80, 40),
        ("Hand wash refill 750 ml", "carton-4aa58a", PACKET, 99, 80, 109, 18, 15),
        ("Baby talc 100 g", "bottle-e59ab5", PIECE, 92, 75, 98, 18, 12)],
    HOME: [
        ("Floor cleaner 1 l", "bottle-39a06a", BOTTLE, 178, 146, 190, 18, 12),
        ("अगरबत्ती", "sticks-8a4fb0", PACKET, 25, 17, 30, 5, 50),
        ("Matchboxes, pack of 10", "box-c9392b", PACKET, 18, 14.5, 20, 12, 40),
        ("LED bulb 9 W", "bulb-f2b21c", PIECE, 95, 68, 120, 12, 20),
        ("Pencil cells, pair", "cells-c7352b", PACKET, 32, 24, 36, 18, 30),
        ("Ball pens, pack of 5", "sticks-3c62b0", PACKET, 45, 32, 50, 18, 24)],
    FRESH: [
        ("आलू", "roots-b98a4c", KILOGRAM, 28, 19, None, 0, 60),
        ("टमाटर", "fruit-dc3a26", KILOGRAM, 36, 24, None, 0, 25),
        ("लहसुन", "roots-cfc6c9", KILOGRAM, 180, 138, None, 0, 6),
        ("Apples", "fruit-c4283c", KILOGRAM, 180, 140, None, 0, 15),
        ("Lemons", "fruit-e3cf2a", PIECE, 5, 3, None, 0, 60)],
}
PICTURES = {  # of what tests know as well, and the shelf where it stands
    "Basmati rice": (GRAINS, "sack-c98a3c"),
    "तूर दाल": (GRAINS, "heap-e2a92a"),
    "Onions": (FRESH, "roots-b5517a"),
    "Sunflower oil 1 l": (STAPLES, "bottle-f0b822"),
    "ग्लूकोज़ बिस्कुट 100 g": (SNACKS, "biscuits-c98a3c"),
    "Eggs": (DAIRY, "eggs-c98a5b"),
    "Washing powder 1 kg": (DAILY, "packet-2f6fc0"),
    "चाय पत्ती 250 g": (STAPLES, "box-3f8f5b"),
    "Notebook, 172 pages": (HOME, "notebook-3c62b0"),
    "Neem soap": (DAILY, "soap-5fa04a"),
    "Home delivery": (SERVICES, "van-2f8f83"),
    "Paneer 200 g": (DAIRY, "carton-7fb2d9"),
    "Pressure cooker 3 l": (HOME, "pot-7b8794"),
    "आम का रस 200 ml": (SNACKS, "carton-eda51e")}
# Name, picture, price, purchase price, MRP, GST; of each batch when it was made and expires, and how much came.
IN_BATCHES = [
    ("Butter 100 g", "box-e8b92c", 60, 52, 62, 12, [(-170, -6, 24), (-60, 21, 20), (-8, 130, 12)]),
    ("Cheese slices 200 g", "box-e58a1e", 150, 126, 160, 12, [(-150, -11, 12), (-50, 9, 16), (-20, 120, 10)]),
    ("घी 500 ml", "jar-e0a81e", 345, 308, 360, 12, [(-120, 60, 20), (-30, 240, 12)]),
    ("Toned milk 1 l", "carton-3d7fc4", 74, 66, 76, 5, [(-75, 14, 40), (-25, 70, 24)])]
WITH_SERIAL_NUMBERS = [("Mixer grinder 500 W", "pot-c7352b", 2450, 1980, 2995, 18, "MG5A26"),
                       ("Electric kettle 1.5 l", "pot-3f8fb5", 990, 790, 1290, 18, "EK15B26")]
DONE_FOR_CUSTOMERS = [("आटा पिसाई, प्रति kg", "sack-2f8f83", 6), ("Photocopy, A4", "notebook-2f8f83", 2)]


def take_in_batch(store, row, made, expires, **fields):
    """Its number tells when it was made. Days count from today."""
    return add_batch(store, row, f"L{in_days(made)[2:].replace('-', '')}", mfg_date=in_days(made),
                     expiry_date=in_days(expires), **fields)


def fill(store, shop):
    put_up(store, shop, SHELVES)
    for name, (shelf, picture) in PICTURES.items():
        for row in store["stock"].all(shop_id=shop["id"], product_name=name):
            shelf.take_in(store, row, picture)
    for shelf, rows in SOLD.items():
        for name, picture, base, price, cost, mrp, tax, full, *in_a_box in rows:
            units = [unit(base, price, cost, mrp)] + [
                unit(BOX, round(price * size * 0.97), round(cost * size * 0.98), mrp * size, size, is_default_purchase=1)
                for size in in_a_box]
            shelf.add(store, shop, name, picture, units, gst_percent=f"{tax:.2f}", qty=full, low_stock_alert=full // 4)
    for name, picture, price, cost, mrp, tax, batches in IN_BATCHES:
        row = DAIRY.add(store, shop, name, picture, [unit(PACKET, price, cost, mrp)], gst_percent=f"{tax:.2f}",
                        tracking_type="batch", low_stock_alert=8)
        for made, expires, received in batches:
            take_in_batch(store, row, made, expires, qty_received=received)
    for name, picture, price, cost, mrp, tax, series in WITH_SERIAL_NUMBERS:
        row = HOME.add(store, shop, name, picture, [unit(PIECE, price, cost, mrp)], gst_percent=f"{tax:.2f}",
                       tracking_type="imei_serial", low_stock_alert=1)
        for number in range(1, 8):
            add_serial_number(store, row, f"{series}{number:04}", purchase_date=in_days(-60),
                              warranty_expiry=in_days(670))
    for name, picture, price in DONE_FOR_CUSTOMERS:
        SERVICES.add(store, shop, name, picture, [unit(SERVICE_UNIT, price, 0)], gst_percent="18.00",
                     product_type=SERVICE, is_inventory_manage=STOCK_NOT_KEPT)
    tablets = [unit(TABLET, 2, 1.5, 2.1), unit(STRIP, 19, 15, 21, 10, is_default_sale=1, is_default_purchase=1)]
    DAILY.add(store, shop, "Paracetamol 500 mg", "packet-4aa58a", tablets, gst_percent="12.00", qty=600,
              low_stock_alert=100)
    choose_units(store, shop)

"""What the restaurant cooks."""

from ...catalogue import STOCK_NOT_KEPT, unit
from ..products import BOTTLE, GLASS, HALF_PLATE, NON_VEG, PLATE, VEG
from .shelves import Shelf, put_up

SHELVES = BREAKFAST, STARTERS, MAIN_COURSE, RICE, BREADS, SWEETS, DRINKS = (
    Shelf("नाश्ता", "#F2A13B"), Shelf("Starters", "#C7352B"), Shelf("Main course", "#3E9B6E"),
    Shelf("Rice and thali", "#B9752F"), Shelf("रोटी और नान", "#8A5A36"), Shelf("Sweets", "#A0407A"),
    Shelf("Drinks", "#336FBF"))

# Name, picture, price and, where there is one, that of half a plate.
DISHES = {
    BREAKFAST: [
        ("Plain dosa", "dosa-dc9a3c", 70),
        ("Uttapam", "roti-e3b36a", 85),
        ("मेदू वड़ा", "sweet-c9822b", 55),
        ("Upma", "rice-e8cf8a", 45),
        ("Misal pav", "curry-c5401a", 90),
        ("वड़ा पाव", "snack-d9982f", 25),
        ("साबूदाना खिचड़ी", "rice-ece2c6", 65)],
    STARTERS: [
        ("Samosa, 2 pieces", "snack-c9822b", 40),
        ("Veg manchurian", "sweet-8f3a1c", 160),
        ("हरा भरा कबाब", "sweet-5f8f3a", 170),
        ("Paneer pakoda", "snack-e0a03a", 140),
        ("Masala papad", "roti-e6b25a", 35),
        ("Chicken 65", "sweet-c2321e", 220)],
    MAIN_COURSE: [
        ("Paneer butter masala", "curry-e0702a", 230, 130),
        ("पालक पनीर", "curry-4f8a35", 210, 120),
        ("Veg kolhapuri", "curry-a8321a", 190, 110),
        ("आलू गोभी", "curry-d9a52f", 160, 90),
        ("दाल तड़का", "curry-e3b02c", 150, 85),
        ("Bhindi masala", "curry-6f9b3a", 170, 95),
        ("Butter chicken", "curry-d9582a", 290, 165),
        ("Mutton rogan josh", "curry-8c2418", 360)],
    RICE: [
        ("Veg biryani", "rice-d9a03a", 190, 110),
        ("Jeera rice", "rice-eee6d2", 120, 70),
        ("Steamed rice", "rice-f2f0ea", 90, 50),
        ("महाराष्ट्रीयन थाली", "thali-c65a2a", 240),
        ("Mini thali", "thali-4f8a35", 150)],
    BREADS: [
        ("Butter roti", "roti-d9a35f", 22),
        ("बटर नान", "roti-ecc98c", 45),
        ("Garlic naan", "roti-e6c283", 55),
        ("Laccha paratha", "roti-c98f4c", 45)],
    SWEETS: [
        ("गुलाब जामुन", "sweet-8f3f1e", 50),
        ("Shrikhand", "heap-f0dc8a", 70),
        ("Rasmalai", "curry-f0dfa8", 80),
        ("Kulfi", "glass-e3c79a", 60)],
    DRINKS: [
        ("Filter coffee", "cup-6b4226", 35),
        ("छाछ", "glass-e9ecec", 30),
        ("Sweet lassi", "glass-f3efe2", 65),
        ("कोकम शरबत", "glass-b52a4a", 45)],
}
NOT_VEG = {"Chicken 65", "Butter chicken", "Mutton rogan josh"}
PICTURES = {  # of what tests know as well
    "Masala dosa": (BREAKFAST, "dosa-d98a2c"),
    "इडली सांभर": (BREAKFAST, "sweet-e9e4d6"),
    "Poha": (BREAKFAST, "rice-e8c53a"),
    "दाल मखनी": (MAIN_COURSE, "curry-5f3220"),
    "Paneer tikka": (STARTERS, "snack-d9682c"),
    "Chicken biryani": (RICE, "rice-c9822b"),
    "Tandoori roti": (BREADS, "roti-c99a5c"),
    "अदरक चाय": (DRINKS, "cup-a5662f"),
    "Mango lassi": (DRINKS, "glass-f0a93a"),
    "Fresh lime soda": (DRINKS, "glass-c5d95a"),
    "छोले चावल": (RICE, "rice-a8642a"),
    "Mineral water": (DRINKS, "bottle-3fa0d0")}


def fill(store, restaurant):
    put_up(store, restaurant, SHELVES)
    for name, (shelf, picture) in PICTURES.items():
        for row in store["stock"].all(shop_id=restaurant["id"], product_name=name):
            shelf.take_in(store, row, picture)
    for shelf, dishes in DISHES.items():
        for name, picture, price, *half in dishes:
            whole = unit(GLASS if shelf is DRINKS else PLATE, price, round(price * 0.4), base_units=2 if half else 1,
                         is_default_sale=1)
            units = [*(unit(HALF_PLATE, half_price, round(half_price * 0.4)) for half_price in half), whole]
            shelf.add(store, restaurant, name, picture, units, food_type=NON_VEG if name in NOT_VEG else VEG,
                      gst_percent="5.00", iskot_allow=1, is_inventory_manage=STOCK_NOT_KEPT, hsn="996331")
    for name, picture in ("Cola 300 ml", "bottle-5a2a22"), ("Orange drink 300 ml", "bottle-f08a1e"):
        DRINKS.add(store, restaurant, name, picture, [unit(BOTTLE, 40, 28)], gst_percent="28.00", qty=60,
                   low_stock_alert=12, hsn="2202")

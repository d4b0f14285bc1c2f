"""What kinds of business there are."""

import re

SUPER_CATEGORIES = {1: "Grocery and daily needs", 2: "Fashion", 3: "Food and drinks", 4: "Electronics",
                    5: "Health", 6: "Services"}
SUB_CATEGORIES = {  # id: (super-category, name)
    1: (1, "Kirana store"), 2: (1, "Supermarket"), 3: (1, "Fruits and vegetables"), 4: (1, "Dairy"),
    5: (2, "Clothing"), 6: (2, "Footwear"), 7: (2, "Jewellery"),
    11: (3, "Restaurant"), 12: (3, "Cafe"), 13: (3, "Sweet shop"), 14: (3, "Bakery"),
    21: (4, "Mobile shop"), 22: (4, "Home appliances"), 31: (5, "Medical store"), 32: (5, "Optician"),
    41: (6, "Salon"), 42: (6, "Repairs"), 43: (6, "Printing and stationery"), 44: (6, "Hardware")}
WITH_TABLES = [11, 12]


def icon(super_category):
    return f"uploads/icons/category-{super_category}.png"


def slug(name):
    return re.sub(r"\W+", "-", name.lower())


def mappings(business):
    """The chosen categories of a business, as its record carries them."""
    chosen = [(1, id, id, SUPER_CATEGORIES[id]) for id in _ids(business["super_category"], SUPER_CATEGORIES)]
    chosen += [(2, id, *SUB_CATEGORIES[id]) for id in _ids(business["sub_category"], SUB_CATEGORIES)]
    return [{"id": number, "icon": icon(above), "name": name, "slug": slug(name), "type": type_,
             "is_food_type_allow": "1" if above == 3 else "0", "category_id": id}
            for number, (type_, id, above, name) in enumerate(chosen, business["id"] * 100)]


def has_tables(business):
    return any(id in WITH_TABLES for id in _ids(business["sub_category"], SUB_CATEGORIES))


def _ids(text, known):
    return [int(id) for id in re.findall(r"\d+", text or "") if int(id) in known]

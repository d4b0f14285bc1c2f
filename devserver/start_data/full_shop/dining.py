"""The restaurant's tables: six weeks of guests who have paid, and those who sit there now."""

import random
from datetime import datetime, time, timedelta

from ...bills import PURCHASE
from ...bills.payments import CASH, book_payment
from ...restaurant import PLACED, PREPARING, READY, SERVED
from ...restaurant.billing import request_bill, settle
from ...restaurant.guests import seat_guest
from ...restaurant.orders import send_ticket, set_kitchen_status
from ...restaurant.tables import add_table, merge
from ...values import clock_at, local_now
from ..bill_form import bill, line
from ..tables import order_item
from .menu import BREADS, BREAKFAST, DRINKS, MAIN_COURSE, RICE, STARTERS, SWEETS

DAYS = 42
UPI, CARD = 2, 3
RESERVED, CLEANING = 3, 4
MEALS = [(9 * 60, [BREAKFAST, BREAKFAST, DRINKS]), (13 * 60, [RICE, MAIN_COURSE, BREADS, DRINKS]),
         (20 * 60, [STARTERS, MAIN_COURSE, MAIN_COURSE, BREADS, BREADS, RICE, SWEETS])]
CLUBS = ["Deccan Tiffin Club", "Nimbus Softworks", "Fergusson Book Club"]
TABLES = [("Hall", "H", [4, 4, 4, 2, 2, 6]), ("Family room", "F", [6, 6, 8]), ("आँगन", "A", [4, 4, 2, 2])]


def fill(store, restaurant):
    tables = [add_table(store, restaurant, f"{zone} {number}", seats, table_code=f"{code}{number}", zone=zone)
              for zone, code, sizes in TABLES for number, seats in enumerate(sizes, 1)]
    dining = Dining(store, restaurant)
    for ago in range(DAYS, -1, -1):
        day = datetime.combine(datetime.now().date() - timedelta(days=ago), time())
        if ago % 7 == 3:
            with clock_at(day + timedelta(hours=8)):
                dining.stock_up()
                dining.cater(CLUBS[ago // 7 % len(CLUBS)], dishes=12 + ago, paid=ago > 20)
        for opens, courses in MEALS:
            minutes = sorted(opens + dining.chance.randint(0, 75) for _ in range(dining.chance.randint(1, 3)))
            for minute, table in zip(minutes, dining.chance.sample(tables, 3)):
                if (come := day + timedelta(minutes=minute)) + timedelta(hours=1) < datetime.now():
                    dining.serve(table, come, courses)
    dining.seat_now(tables)


class Dining:
    def __init__(self, store, restaurant):
        self.store, self.restaurant = store, restaurant
        self.chance = random.Random(1994)
        self.menu = {}
        for label in store["menu_labels"].all(business_id=restaurant["id"]):
            carried = {link["product_id"] for link in store["menu_products"].all(menu_id=label["id"])}
            self.menu[label["label_name"]] = [
                product for product in store["stock"].all(shop_id=restaurant["id"]) if product["product_id"] in carried]

    def stock_up(self):
        """The bottles that the fridge lacks."""
        lines = [line(product, 60 - product["qty"], product["units"][0]["purchase_price"])
                 for product in self.menu[DRINKS.label] if 0 < product["qty"] < 50]
        if lines:
            bill(self.store, self.restaurant, lines, PURCHASE, party_id=self._party("अमोल कोल्ड ड्रिंक्स"),
                 invoice_number=f"ACD/{self.chance.randint(100, 900)}")

    def cater(self, club, dishes, paid):
        """A lunch that is sent out, and paid when the club's treasurer gets to it."""
        lunch = [line(dish, dishes, dish["units"][0]["sale_price"]) for dish in
                 [self.chance.choice(self.menu[shelf.label]) for shelf in (RICE, MAIN_COURSE, SWEETS)]]
        sent = bill(self.store, self.restaurant, lunch, party_id=self._party(club), note="Packed lunch",
                    extra_charges=[{"charge_name": "Packing", "amount": 5 * dishes, "gst_pct": 5}])
        if paid:
            book_payment(self.store, sent, float(sent["total_amount"]), UPI, sent["invoice_date"])

    def _party(self, name):
        return self.store["parties"].first(bussiness_id=self.restaurant["id"], party_name=name)["id"]

    def serve(self, table, come, courses):
        """Someone who has come, eaten and paid."""
        with clock_at(come):
            guest = seat_guest(self.store, table, min(table["capacity"], self.chance.randint(1, 4)),
                               opened_by=self.restaurant["user_id"])
            self.order(guest, courses, SERVED)
        with clock_at(come + timedelta(minutes=self.chance.randint(30, 55))):
            asked = request_bill(self.store, self.restaurant, guest)
            method = self.chance.choice([CASH, CASH, UPI, UPI, CARD])
            settle(self.store, asked, [{"payment_mode": method, "amount": asked["balance_due_amount"]}],
                   local_now().date().isoformat())

    def order(self, guest, courses, *states, note=None):
        """One dish of each course, which the kitchen has brought as far as the states tell in turn."""
        dishes = [self.chance.choice(self.menu[course.label]) for course in courses]
        items = [order_item(dish, f"{guest['id']}-{local_now():%H%M}-{number}", self.chance.randint(1, guest["seats"]),
                            self.chance.choice(dish["units"])) for number, dish in enumerate(dishes)]
        ticket = send_ticket(self.store, self.restaurant, guest, items, note)
        for number, item in enumerate(self.store["kitchen_lines"].all(kot_batch_id=ticket["id"])):
            set_kitchen_status(self.store, self.restaurant, item, states[number % len(states)])

    def seat_now(self, tables):
        """A busy hour. Tables that are not named are free."""
        hall, family, yard = tables[:6], tables[6:9], tables[9:]
        merge(self.store, family[0], [family[1]])
        family[2]["status"], yard[2]["status"] = RESERVED, CLEANING
        dinner = [STARTERS, MAIN_COURSE, BREADS]
        for table, seats, minutes_ago, orders, asks_for_bill in [
            (hall[0], 3, 55, [(dinner, SERVED), ([SWEETS], SERVED)], True),
            (hall[1], 4, 24, [(dinner + [RICE], READY, PREPARING)], False),
            (hall[2], 2, 38, [(dinner, SERVED), ([DRINKS], PLACED)], False),
            (hall[2], 1, 12, [([BREAKFAST, DRINKS], PREPARING, READY)], False),
            (hall[4], 2, 2, [], False),
            (family[0], 9, 31, [(dinner + [MAIN_COURSE, RICE], SERVED, READY, PREPARING), ([BREADS], PLACED)], False),
            (yard[0], 4, 9, [(dinner, PLACED)], False),
            (yard[1], 2, 66, [([RICE, DRINKS], SERVED)], True),
        ]:
            come = datetime.now() - timedelta(minutes=minutes_ago)
            with clock_at(come):
                guest = seat_guest(self.store, table, seats, opened_by=self.restaurant["user_id"])
            for number, (courses, *states) in enumerate(orders, 1):
                with clock_at(come + timedelta(minutes=minutes_ago * number / 3)):
                    self.order(guest, courses, *states, note="कम तीखा" if seats == 4 else None)
            if asks_for_bill:
                request_bill(self.store, self.restaurant, guest)

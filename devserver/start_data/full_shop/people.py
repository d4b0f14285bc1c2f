"""Whom Asha Sharma knows: who buys, who supplies, and friends who came with her code."""

from datetime import timedelta

from ...areas.account import REFERRAL_REWARD
from ...areas.sign_in import add_user
from ...parties import add_party
from ...values import clock_at, local_now, now
from ..accounts import add_coins
from ..parties import PUNE

CUSTOMERS = [  # name, number, address, credit limit
    ("Anjali Kulkarni", "9822110045", "Flat 7, Shree Apartments", "3000.00"),
    ("संजय जोशी", "9850233417", "शनिवार पेठ", "5000.00"),
    ("Priya Nair", "9764455120", "22, Tilak Road", None),
    ("Deepak Bhosale", "9881023344", "Narayan Peth", "2000.00"),
    ("मीना शिंदे", "9921567780", "नवी पेठ", "2500.00"),
    ("Farhan Shaikh", "9028871123", "Rasta Peth", None),
    ("Vaishali Pawar", "9767712090", "Flat 12, Mangal Society", "4000.00"),
    ("गणेश टी स्टॉल", "9860014571", "लक्ष्मी रोड, चौक", "6000.00"),
    ("Sunrise PG Hostel", "9922334410", "41, Sadashiv Peth", "15000.00"),
    ("Rohit Deshpande", "9011287634", "Kumthekar Road", None)]
SUPPLIERS = [  # name, number, address, GST number
    ("Mahavir Grain Merchants", "9823300125", "Market Yard, Gultekdi", "27AABFM4412K1Z3"),
    ("श्री साईं ट्रेडर्स", "9850671209", "भवानी पेठ", "27ABDPS7781L1ZP"),
    ("Poona Distributors", "9890127765", "14, Shankar Sheth Road", "27AAECP9034Q1Z6"),
    ("Katraj Dairy Agency", "9767001239", "Katraj", "27AAAAK2290M1ZK"),
    ("ताज़ा सब्ज़ी भंडार", "9175520034", "Market Yard, Gultekdi", None)]
OF_THE_RESTAURANT = [  # name, number, address, GST number
    ("Fergusson Book Club", "9822456701", "Fergusson College Road", None),
    ("Nimbus Softworks", "9890011276", "Shivajinagar", "27AAFCN5523H1ZV"),
    ("अमोल कोल्ड ड्रिंक्स", "9921109934", "एरंडवणे", "27AEFPA3378D1Z1")]
FRIENDS = [  # name, number, how many days ago
    ("Anjali Kulkarni", "9822110045", 38),
    ("Farhan Shaikh", "9028871123", 31),
    ("Rohit Deshpande", "9011287634", 24),
    ("Kavita Rane", "9850098123", 17),
    ("Suresh Kirana", "9960012387", 9),
    ("मीना शिंदे", "9921567780", 3)]


def fill(store, shop, restaurant):
    for name, number, address, limit in CUSTOMERS:
        add_party(store, shop, party_name=name, contact_number=number, address=address,
                  credit_limit=limit or "0.00", **PUNE)
    for business, parties in (shop, SUPPLIERS), (restaurant, OF_THE_RESTAURANT):
        for name, number, address, tax_number in parties:
            add_party(store, business, party_name=name, contact_number=number, address=address, gst_number=tax_number,
                      **PUNE)
    for minutes_ago, device in enumerate(store["devices"].all(user_id=shop["user_id"]), 1):
        device["date_time"] = now(minutes=minutes_ago ** 4)
    asha = store["users"].get(shop["user_id"])
    for name, number, days_ago in FRIENDS:
        with clock_at(local_now() - timedelta(days=days_ago)):
            add_coins(store, asha, REFERRAL_REWARD, f"{name} joined with your code",
                      add_user(store, number, name=name, referred_by=asha["referral_code"]))

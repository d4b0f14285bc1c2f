"""Who buys from Asha Sharma, and whom she buys from."""

from ..parties import add_party

PUNE = {"state": "27", "city": "Pune", "pincode": "411030"}


def fill(store):
    shop, restaurant = store["businesses"].get(1), store["businesses"].get(2)
    add_party(store, shop, party_name="रमेश पाटील", contact_number="9822012345", address="सदाशिव पेठ", **PUNE,
              credit_limit="5000.00", opening_balance="250.00")
    add_party(store, shop, party_name="Imran Khan", contact_number="9123456780", address="15, Laxmi Road", **PUNE,
              gst_number="27AAKPK4321M1Z8")
    add_party(store, shop, party_name="Gujarat Wholesale Traders", contact_number="9898054321", state="24",
              city="Surat", pincode="395003", address="8, Ring Road", gst_number="24AAACG5678K1Z2")
    add_party(store, shop, party_name="सुनीता देशमुख")
    add_party(store, restaurant, party_name="Deccan Tiffin Club", contact_number="9765098765", **PUNE)

    store["defaulters"].add(user_id=store["users"].first(name="Imran Khan")["id"], phone="9822012345")
    store["defaulters"].add(user_id=restaurant["user_id"], phone="9765098765")

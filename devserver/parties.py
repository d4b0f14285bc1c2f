"""Customers and suppliers: the table "parties". The walk-in customer is party 0 and has no row."""

WALK_IN = 0
DEFAULTS = {
    **dict.fromkeys(["contact_number", "gst_number", "pan_number", "address", "city", "pincode", "contact_person_name",
                     "birthday"]),
    "party_type": 1, "state": "", "status": 1, "credit_limit": "0.00", "opening_balance": "0.00"}


def add_party(store, business, **fields):
    return store["parties"].add(bussiness_id=business["id"], **{**DEFAULTS, **fields})


def account_behind(store, party):
    """The user who signs in with the party's number, if there is one."""
    return party and party["contact_number"] and store["users"].first(mobile_no=party["contact_number"])


def party_record(store, party):
    """The documented record Party."""
    user = account_behind(store, party)
    return {**party, "user_id": user["id"] if user else None}

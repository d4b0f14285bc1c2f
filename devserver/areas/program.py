"""What the program asks for before anyone signs in, and lists that are the same for all."""

import json

from ..bills.payments import METHODS
from ..calls import call
from ..values import SINCE_EVER

DATES = {"createdAt": SINCE_EVER, "updatedAt": SINCE_EVER}

SLIDES = [
    ("counter", "Bill in seconds", "Scan, tap, print. Your queue moves, your customers smile."),
    ("tables", "Every table at a glance", "Orders go to the kitchen, bills come back right."),
    ("ledger", "Your khata, always right", "Know who owes what, and collect it by UPI."),
]


@call("J GET setting/login_screen_img", signed_in=False)
def login_slides(request):
    return [{"id": id, "image": f"uploads/slides/{picture}.png", "title": title, "sub_title": text, "status": "1",
             **DATES} for id, (picture, title, text) in enumerate(SLIDES, 1)]


@call("M POST setting/force_updates", signed_in=False)
def force_updates(request):
    return {"id": 1, "title": "Update Quorvan", "sub_title": "A better till is ready for you",
            "platform": request.text("platform") or "windows", "current_version": "1.0.0", "min_version": "1.0.0",
            "release_note": json.dumps(["Faster billing", "Kitchen tickets in Hindi"]), "status": "1", **DATES}


STATES = {  # GST code: name
    1: "Jammu and Kashmir", 2: "Himachal Pradesh", 3: "Punjab", 4: "Chandigarh", 5: "Uttarakhand", 6: "Haryana",
    7: "Delhi", 8: "Rajasthan", 9: "Uttar Pradesh", 10: "Bihar", 11: "Sikkim", 12: "Arunachal Pradesh",
    13: "Nagaland", 14: "Manipur", 15: "Mizoram", 16: "Tripura", 17: "Meghalaya", 18: "Assam", 19: "West Bengal",
    20: "Jharkhand", 21: "Odisha", 22: "Chhattisgarh", 23: "Madhya Pradesh", 24: "Gujarat",
    26: "Dadra and Nagar Haveli and Daman and Diu", 27: "Maharashtra", 29: "Karnataka", 30: "Goa", 31: "Lakshadweep",
    32: "Kerala", 33: "Tamil Nadu", 34: "Puducherry", 35: "Andaman and Nicobar Islands", 36: "Telangana",
    37: "Andhra Pradesh", 38: "Ladakh"}


@call("M POST common/statelistlist")
def states(request):
    return [{"id": code, "state_name": name, "country_id": 101, "gst_code": f"{code:02}", "country_name": "India"}
            for code, name in STATES.items() if request.text("country_id") == "101"]


@call("J GET common/gst_slabs")
def gst_slabs(request):
    return [{"id": id, "label": f"GST {percent}%" if percent else "No GST", "tax_type": "GST",
             "gst_percent": f"{percent:.2f}", "cess_percent": "0.00", "total_percent": f"{percent:.2f}",
             "sort_order": id, "is_active": 1, **DATES}
            for id, percent in enumerate([0, 0.25, 3, 5, 12, 18, 28, 40], 1)]


@call("J GET common/payment_methods")
def payment_methods(request):
    return [{"id": id, "name": name, "status": "1", **DATES} for id, name in METHODS.items()]

"""Asha Sharma with her shop, her restaurant and her staff's devices; and Imran Khan next door."""

import json

from ..areas.account import REFERRAL_REWARD
from ..areas.business import add_business
from ..areas.settings import invoice_settings
from ..areas.sign_in import add_user
from ..areas.upi_ids import add_upi_id
from ..sessions import LINKED, open_session
from ..values import now

ACTIVE, UNDER_REVIEW = 1, 2


def fill(store):
    asha = add_user(store, "9876543210", name="Asha Sharma", about="शर्मा किराना, 1987 से आपकी सेवा में",
                    address="Laxmi Road, Pune", profile_photo="uploads/people/asha.png")
    shop = _business(store, asha, "Sharma Kirana Store", "1", "1", ACTIVE, gst="1", gst_no="27ABCPS1234F1Z5",
                     gst_percentage="5", bussiness_logo="uploads/business/kirana.png", area="Sadashiv Peth",
                     address_1="14, Laxmi Road", bussiness_emails="sharma.kirana@example.in")
    restaurant = _business(store, asha, "अन्नपूर्णा भोजनालय", "3", "11,13", ACTIVE, gst="1", gst_no="27ABCPS1234F2Z4",
                           gst_percentage="5", bussiness_logo="uploads/business/annapurna.png", area="Deccan",
                           address_1="3, Fergusson College Road", bussiness_emails="annapurna@example.in")
    _business(store, asha, "Sharma Mobile Care", "4", "21", UNDER_REVIEW, address_1="16, Laxmi Road")

    for address in ("sharmakirana@okbank", "9876543210@upi"):
        add_upi_id(store, shop, address)
    invoice_settings(store, shop).update(
        sale_prefix="SKS-", terms_conditions=["Goods once sold are exchanged within 7 days with the bill.",
                                             "बिका हुआ खुला सामान वापस नहीं होगा।"],
        other_legal_details=[{"label": "FSSAI", "value": "11521034000123"}])
    invoice_settings(store, restaurant).update(
        sale_prefix="ANP-", sign_label="धन्यवाद, फिर पधारिए", terms_conditions=["Prices include 5% GST."],
        other_legal_details=[{"label": "FSSAI", "value": "11521034000456"}])

    _staff_device(store, asha, "Ravi (waiter)", "Redmi 12", "android", {restaurant["id"]: [5, 6]})
    _staff_device(store, asha, "रसोई टैबलेट", "Galaxy Tab A9", "android", {restaurant["id"]: [6]})
    _staff_device(store, asha, "Meena (counter)", "iPhone SE", "ios", {shop["id"]: [8, 10, 12, 16, 17]})

    imran = add_user(store, "9123456780", name="Imran Khan", about=None, referred_by=asha["referral_code"])
    _business(store, imran, "Khan Medical Store", "5", "31", ACTIVE, address_1="15, Laxmi Road")
    add_coins(store, asha, 50, "Welcome to Quorvan", None)
    add_coins(store, asha, REFERRAL_REWARD, "Imran Khan joined with your code", imran)


def _business(store, user, name, super_category, sub_category, status, **fields):
    contact = {"phone": user["mobile_no"], "is_primary": "true", "receive_calls": "true",
               "receive_notifications": "true", "label": "self"}
    return add_business(store, user, bussiness_name=name, super_category=super_category, sub_category=sub_category,
                        status=status, city="Pune", state="Maharashtra", pincode="411030",
                        contact_details=json.dumps([contact]), **fields)


def _staff_device(store, user, name, model, system, rights):
    _, device = open_session(store, user, LINKED, name=name, system=system, device_info=model, deviceos=system,
                             appversion="1.0.0", address="Pune")
    device["date_time"] = now(hours=2)
    for business_id, sub_modules in rights.items():
        store["rights"].add(device_id=device["id"], business_id=business_id, module=[{
            "module_id": 1, "status": "1",
            "permission": {str(id): {"allow": True, "status": True} for id in sub_modules}}])


def add_coins(store, user, amount, reason, joined):
    before = sum(entry["amount"] for entry in store["coins"].all(user_id=user["id"]))
    store["coins"].add(
        user_id=user["id"], amount=amount, reference_id=f"COIN-{store['coins'].last_id + 1:05}",
        balance_after=before + amount, description=reason, type=1, source=1 if joined else 2, status=1,
        meta={"referrer_id": user["id"] if joined else 0, "referred_user_id": joined["id"] if joined else 0},
        mobile_no=joined["mobile_no"] if joined else "", profile_photo=None)

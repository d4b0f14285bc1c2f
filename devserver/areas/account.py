"""The account's profile, its coins, and help for its owner."""

import json

from ..calls import Refusal, call
from ..live import event
from ..values import SINCE_EVER

REFERRAL_REWARD = 100


@call("M POST user/update_profile")
def update_profile(request):
    changes = json.loads(request.text("data") or "{}")
    if changes.get("removeprofileimage") == "yes":
        request.user["profile_photo"] = None
    for key in ("name", "about"):
        if key in changes:
            request.user[key] = changes[key]
    if referrer := request.text("referred_by"):
        request.user["referred_by"] = referrer
    if "profile_image" in request.files:
        request.user["profile_photo"] = request.keep_picture("profile", "profile_image")
    request.message = "Profile updated"
    return {"profile_photo": request.user["profile_photo"]}


@call("M POST user/check_user_exist")
def check_user_exist(request):
    user = request.store["users"].first(mobile_no=request.text("mobile_no"))
    return user and {"id": user["id"], "name": user["name"] or "", "address": user["address"] or "",
                     "mobileNo": user["mobile_no"]}


@call("J GET common/get_coin_history")
def coin_history(request):
    entries = sorted(request.store["coins"].all(user_id=request.user["id"]), key=lambda entry: -entry["id"])
    page, limit = int(request.text("page") or 1), 20
    shown = [] if (request.text("only_count") or "").lower() == "true" else entries[(page - 1) * limit:page * limit]
    return {
        "results": [{**entry, "created_at": entry["createdAt"], "updated_at": entry["updatedAt"]} for entry in shown],
        "coin_balance": sum(entry["amount"] for entry in entries),
        "refer_coin_Balance": REFERRAL_REWARD,
        "pagination": {"page": page, "limit": limit, "total": len(entries), "total_pages": -(-len(entries) // limit)}}


@event("get_referralcode")
def referral_code(connection, payload):
    user = connection.store["users"].get(connection.user_id)
    return {"status": bool(user), "referral_code": user["referral_code"] if user else ""}


@event("status:deleted_sync")
def deleted_sync(connection, payload):
    return {"success": True, "rows": [], "nextCursor": str(payload.get("cursor") or ""), "hasMore": False}


@call("M POST common/submitfeedback")
def submit_feedback(request):
    request.store["feedback"].add(user_id=request.user["id"], description=request.text("description"),
                                  rate=request.needed("rate"), app_version=request.text("appVersion"))
    request.message = "Thank you for your feedback"


TOPICS = ["Printer does not print", "Billing and GST", "Stock and products", "Staff devices and rights",
          "Payments and dues", "Something else"]


@call("J GET support/topics")
def support_topics(request):
    return {"topics": [{"id": id, "module_id": 1, "subject": subject, "status": 1, "createdAt": SINCE_EVER,
                        "updatedAt": SINCE_EVER} for id, subject in enumerate(TOPICS, 1)]}


@call("J POST support/ticket")
def support_ticket(request):
    business = request.business()
    if not request.text("description"):
        raise Refusal("Please describe the problem")
    request.store["tickets"].add(user_id=request.user["id"], business_id=business["id"], topic=request.text("topic"),
                                 subject=request.text("subject"), description=request.text("description"))
    request.message = "Ticket raised. We will call you back soon."

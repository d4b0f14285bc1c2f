"""Signing in and out by one-time password, and the live channel's check of who is there."""

import re

from ..calls import Refusal, call
from ..live import event
from ..sessions import BY_PASSWORD, end_session, open_session, session_of
from ..values import now

CODE = "123456"


def add_user(store, mobile_no, **profile):
    return store["users"].add(
        mobile_no=mobile_no, referral_code=f"QRV{1000 + store['users'].last_id + 1}",
        **{**dict.fromkeys(["name", "about", "profile_photo", "address", "referred_by"]), **profile})


@call("M POST auth/sendotp", signed_in=False)
def sendotp(request):
    _mobile_no(request)
    request.message = "OTP sent successfully"


@call("M POST auth/verifyotp", signed_in=False)
def verifyotp(request):
    mobile_no = _mobile_no(request)
    if request.text("otp") != CODE:
        raise Refusal("Invalid OTP")
    user = request.store["users"].first(mobile_no=mobile_no) or add_user(request.store, mobile_no)
    token, device = open_session(request.store, user, BY_PASSWORD, **{**request.fields, "name": "Quorvan"})
    request.message = "Signed in"
    known = {"user_name": user["name"], "about": user["about"], "profile_photo": user["profile_photo"]}
    return {"token": token, "id": str(user["id"]), "mobile_no": mobile_no, "device_id": str(device["id"]),
            "referral_code": user["referral_code"], **{key: value for key, value in known.items() if value}}


def _mobile_no(request):
    mobile_no = request.text("mobile_no") or ""
    if not re.fullmatch(r"[0-9]{10}", mobile_no):
        raise Refusal("Enter a valid 10-digit mobile number")
    return mobile_no


@call("J GET user/log_out")
def log_out(request):
    for connection in request.live.device(request.device["id"]):
        connection.forget()
    end_session(request.store, request.device)
    request.message = "Logged out"


@call("J POST notification/update_fcm")
def update_fcm(request):
    request.session["push_address"] = request.text("fcm") or ""  # a desktop has none


@event("check_login")
def check_login(connection, payload):
    session = session_of(connection.store, payload.get("token"))
    refused = connection.live.server.controls.refuse_login
    if refused or not session or str(session["user_id"]) != str(payload.get("id")):
        connection.forget()
        return {"status": False, "need_update_fcm": False, "device_id": ""}
    connection.user_id, connection.device_id = session["user_id"], session["device_id"]
    return {"status": True, "need_update_fcm": session["push_address"] is None,
            "device_id": str(session["device_id"])}


@event("joinself")
def joinself(connection, payload):
    if connection.user_id and str(connection.user_id) == str(payload.get("id")):
        connection.joined = True
        connection.store["devices"].get(connection.device_id)["date_time"] = now()

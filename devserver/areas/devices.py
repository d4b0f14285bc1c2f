"""The account's devices: seeing them, logging them out, linking a new one by QR code."""

import base64
import io
import secrets
import time

import segno

from ..calls import call
from ..live import event
from ..sessions import LINKED, end_session, open_session


@call("J GET common/link_device")
def link_device(request):
    systems = (request.text("deviceos") or "all").split(",")
    return [device for device in request.store["devices"].all(user_id=request.user["id"])
            if "all" in systems or device["deviceos"] in systems]


@call("M POST common/link_log_out")
def log_out_devices(request):
    for device in [request.own("devices", id) for id in request.ids("id")]:
        for connection in request.live.device(device["id"]):
            connection.send("logout", {})
            connection.forget()
        end_session(request.store, device)
    request.message = "Logged out"


LIFETIME = 60  # seconds
waiting = {}  # the code's secret: (the connection that shows it, what it said about itself, end)


@event("generate_qr")
def generate_qr(connection, payload):
    forget_code(connection, payload)
    secret = secrets.token_urlsafe(24)
    waiting[secret] = connection, payload, time.monotonic() + LIFETIME
    connection.live.newest_code = f"pellora://connect?qr={secret}"
    picture = io.BytesIO()
    segno.make(connection.live.newest_code, micro=False).save(picture, kind="png", scale=8)
    connection.send("qr_generated", {"qrImage": base64.b64encode(picture.getvalue()).decode()})


@event("disconnect")
def forget_code(connection, payload):
    for secret in [secret for secret, (shower, *_) in waiting.items() if shower is connection]:
        del waiting[secret]


@event("verify_qr")
def verify_qr(connection, payload):
    if not connection.user_id or str(connection.user_id) != str(payload.get("user_id")):
        return connection.send("qr_error", {"msg": "Please sign in first"})
    newcomer, about, end = waiting.pop(payload.get("qrToken"), (None, None, 0))
    if time.monotonic() > end:
        return connection.send("qr_error", {"msg": "This code has expired. Refresh it and scan again."})
    user = connection.store["users"].get(connection.user_id)
    system = about.get("deviceinfo") or {}
    token, device = open_session(
        connection.store, user, LINKED, **{**about, "name": system.get("model"), "system": system.get("os"),
                                           "device_info": system.get("model"),
                                           "deviceos": str(about.get("deviceos") or "").lower()})
    newcomer.send("login_success", {
        "user": [{key: user[key] for key in ("id", "mobile_no", "name", "about", "profile_photo")}],
        "session_token": token, "device_id": str(device["id"])})
    connection.send("verify_success", {"msg": "Device linked"})

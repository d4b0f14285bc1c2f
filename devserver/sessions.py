"""Who is signed in on which device. Only a token's digest is stored."""

import hashlib
import secrets

from .values import as_text, now

BY_PASSWORD, LINKED = 1, 2  # how a device signed in: by one-time password, or by QR code


def _digest(token):
    return hashlib.sha256(str(token).encode()).hexdigest()


def open_session(store, user, device_type, /, **device):
    """Returns the new token and the new device."""
    token = secrets.token_urlsafe(32)
    fields = dict.fromkeys(["name", "system", "ip_address", "device_info", "appversion", "deviceos", "address",
                            "lat", "lng"])
    fields.update({key: as_text(value) for key, value in device.items() if key in fields})
    row = store["devices"].add(
        user_id=user["id"], **fields, app=2, token=None, fcm=None, voip_token=None,
        device_type=device_type, date_time=now(), status="1")
    store["sessions"].add(digest=_digest(token), user_id=user["id"], device_id=row["id"], push_address=None)
    return token, row


def session_of(store, token):
    return store["sessions"].first(digest=_digest(token)) if token else None


def end_session(store, device):
    """The device is gone too: it comes back with its next sign-in as a new one."""
    for session in store["sessions"].all(device_id=device["id"]):
        store["sessions"].remove(session)
    store["devices"].remove(device)

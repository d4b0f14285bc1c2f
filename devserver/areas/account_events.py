"""Events between the devices of one account: what changed, and scanning for one another."""

import secrets

from ..live import event

scans = {}  # request id: the connection that asked for codes


@event("pos_update")
def pos_update(connection, payload):
    if connection.joined:
        connection.live.send(connection.live.account(connection.user_id), "pos_update", payload)


@event("open_prodoct_scan")
def open_scan(connection, payload):
    account = connection.live.account(connection.user_id) if connection.joined else []
    if not any(other is not connection for other in account):
        return {"status": False, "request_id": "", "message": "Open Quorvan on your phone first"}
    request_id = secrets.token_hex(8)
    scans[request_id] = connection
    connection.live.send(account, "prodoct_scan", {
        "socket_id": connection.sid, "request_id": request_id, "user_id": connection.user_id})
    return {"status": True, "request_id": request_id, "message": "Scan with your phone"}


@event("prodoct_scan")
def scanned(connection, payload):
    asker = scans.get(payload.get("request_id"))
    if not asker or not connection.joined or asker.user_id != connection.user_id:
        return {"status": False, "message": "The till no longer waits for codes"}
    asker.send("prodoct_scan_result", {"request_id": payload["request_id"], "barcode": str(payload.get("barcode"))})
    return {"status": True, "message": "Sent"}


@event("prodoct_scan_close")
def close_scan(connection, payload):
    request_id = payload.get("request_id")
    if scans.get(request_id) is connection:
        del scans[request_id]
        connection.live.send(connection.live.account(connection.user_id), "prodoct_scan_closed",
                             {"request_id": request_id})


@event("disconnect")
def close_scans_of(connection, payload):
    for request_id in [id for id, asker in scans.items() if asker is connection]:
        close_scan(connection, {"request_id": request_id})

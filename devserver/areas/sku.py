"""Article codes: is one free, and making a new one."""

from ..live import event


def _used(connection):
    shops = {business["id"] for business in connection.store["businesses"].all(user_id=connection.user_id)}
    return {row["sku"]: row["id"] for row in connection.store["stock"].all() if row["shop_id"] in shops}


@event("sku:check")
def check(connection, payload):
    user = _used(connection).get(payload.get("sku"))
    return {"available": user is None or str(user) == str(payload.get("stock_id"))}


@event("sku:generate")
def generate(connection, payload):
    used = _used(connection)
    made = connection.store["made_skus"].add(user_id=connection.user_id)
    while (sku := f"SKU-{made['id']:06}") in used:
        made = connection.store["made_skus"].add(user_id=connection.user_id)
    return {"status": True, "sku": sku}

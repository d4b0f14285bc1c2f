"""Article codes: is one free, and making a new one."""

from ..live import event


def _holders(connection, sku):
    """The account's products that have this code."""
    shops = [business["id"] for business in connection.store["businesses"].all(user_id=connection.user_id)]
    return connection.store["stock"].all(sku=sku, shop_id=shops)


@event("sku:check")
def check(connection, payload):
    holders = _holders(connection, str(payload.get("sku")))
    return {"available": all(str(row["id"]) == str(payload.get("stock_id")) for row in holders)}


@event("sku:generate")
def generate(connection, payload):
    made = connection.store["made_skus"].add(user_id=connection.user_id)
    while _holders(connection, sku := f"SKU-{made['id']:06}"):
        made = connection.store["made_skus"].add(user_id=connection.user_id)
    return {"status": True, "sku": sku}

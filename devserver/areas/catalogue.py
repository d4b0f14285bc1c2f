"""Products on sale and the labels of a menu."""

from ..calls import Refusal, call
from ..catalogue import stock_record

SEARCHED = ("product_name", "variant_name", "sku", "barcode")


@call("J GET product/stock/list")
def stock_list(request):
    stock, match = request.store["stock"], {"shop_id": request.business("shop_id")["id"]}
    match |= {key: request.ids(key) for key in ("product_id", "variant_id") if request.text(key)}
    if tracking := request.text("tracking_type"):
        match["tracking_type"] = tracking
    if request.text("low_stock") in ("1", "true"):
        match["is_low_stock"] = 1
    page, limit = request.page(1000)
    if words := request.text("search"):
        found = [row for row in stock.all(**match) if any(words.lower() in (row[key] or "").lower() for key in SEARCHED)]
        rows, total = found[(page - 1) * limit:page * limit], len(found)
    else:
        rows, total = stock.page(page, limit, **match), stock.count(**match)
    return {"data": [stock_record(request.store, row) for row in rows],
            "pagination": {"total": total, "page": page, "limit": limit, "total_pages": -(-total // limit)}}


@call("J GET product/stock/imei-list")
def available_numbers(request):
    if not (row := request.store["stock"].get(request.needed("stock_id"))):
        raise Refusal("Product not found")
    request.own("businesses", row["shop_id"])
    return {"data": request.store["imei"].all(stock_id=row["id"], status="available")}


@call("J GET menu_labels")
def menu_labels(request):
    labels = request.store["menu_labels"].all(business_id=request.business()["id"])
    return [{**label, "products": request.store["menu_products"].all(menu_id=label["id"])}
            for label in sorted(labels, key=lambda label: label["sort_order"])]

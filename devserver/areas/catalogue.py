"""Products on sale."""

from itertools import islice

from ..calls import Refusal, call
from ..catalogue import stock_record

SEARCHED = ("product_name", "variant_name", "sku", "barcode")
MOST_SUGGESTIONS = 20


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


@call("J GET product/autocomplete")
def name_suggestions(request):
    keyword = request.needed("keyword").strip().lower()
    rows = (row for business in request.store["businesses"].all(user_id=request.user["id"])
            for row in request.store["stock"].all(shop_id=business["id"]) if keyword in row["product_name"].lower())
    return [{**{key: record[key] for key in ("product_id", "variant_id", "product_name", "thumbnail", "sku", "barcode")},
             "name": " ".join(filter(None, (record["product_name"], record["variant_name"]))), "type": "product",
             "hsn_code": record["hsn"], "sale_price": record["CustomsalePrice"],
             "purchase_price": record["CustomsalepurchasePrice"]}
            for record in (stock_record(request.store, row) for row in islice(rows, MOST_SUGGESTIONS))]

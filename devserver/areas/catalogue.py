"""Products on sale and the labels of a menu."""

from ..calls import call
from ..catalogue import stock_record


@call("J GET product/stock/list")
def stock_list(request):
    records = [stock_record(request.store, row)
               for row in request.store["stock"].all(shop_id=request.business("shop_id")["id"])]
    for key in ("product_id", "variant_id", "tracking_type"):
        if wanted := request.text(key):
            records = [record for record in records if str(record[key]) == wanted]
    if words := request.text("search"):
        searched = ("product_name", "variant_name", "sku", "barcode")
        records = [record for record in records
                   if any(words.lower() in (record[key] or "").lower() for key in searched)]
    if request.text("low_stock") in ("1", "true"):
        records = [record for record in records if record["is_low_stock"]]
    page, limit = int(request.text("page") or 1), int(request.text("limit") or 1000)
    return {"data": records[(page - 1) * limit:page * limit],
            "pagination": {"total": len(records), "page": page, "limit": limit, "total_pages": -(-len(records) // limit)}}


@call("J GET menu_labels")
def menu_labels(request):
    labels = request.store["menu_labels"].all(business_id=request.business()["id"])
    return [{**label, "products": request.store["menu_products"].all(menu_id=label["id"])}
            for label in sorted(labels, key=lambda label: label["sort_order"])]

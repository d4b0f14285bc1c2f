"""Adding, changing, listing and deleting products, and finding pictures for them."""

from .. import product_form
from ..calls import Refusal, call
from ..catalogue import PIECE, UNITS, add_stock, remove_stock, stock_record, unit
from ..categories import SUPER_CATEGORIES, icon

BESIDE_THE_STOCK = ("product_name", "shop_id", "product_type", "tracking_type", "units", "thumbnail", "images",
                    "batches", "imei", "label")
NEVER_FILLED = ("added_by", "category_id", "sub_category_id", "sub_sub_category_id", "brand_id", "images", "tax",
                "tax_type", "discount", "discount_type", "code", "approved_by")


def _own(request, row):
    if not row:
        raise Refusal("Product not found")
    request.own("businesses", row["shop_id"])
    return row


def _save(request, row, message):
    product_form.apply(request, row)
    record = stock_record(request.store, row)
    request.message = message
    return {"stock": {**record, "unit_pricing": record["units"]}, **{key: record[key] for key in BESIDE_THE_STOCK}}


@call("M POST product/add-stock")
def add_product(request):
    row = add_stock(request.store, request.business("shop_id"), request.needed("product_name"), [unit(PIECE, 0, 0)])
    return _save(request, row, "Product added")


@call("M PATCH product/stock/meta")
@call("J PATCH product/stock/meta")
def change_product(request):
    return _save(request, _own(request, request.store["stock"].get(request.needed("stock_id"))), "Product saved")


@call("M DELETE bussiness/product/delete")
def delete_product(request):
    match = {key: request.ids(key) for key in ("product_id", "variant_id") if key == "product_id" or request.text(key)}
    for row in request.store["stock"].all(**match) or [None]:
        remove_stock(request.store, _own(request, row))
    request.message = "Product deleted"


def _variant(row):
    base = row["units"][0]
    return {**{key: row[key] for key in ("product_id", "createdAt", "updatedAt")}, "id": row["variant_id"],
            "variant_name": row["variant_name"] or "", "sku": row["sku"] or "", "unit_price": int(base["sale_price"]),
            "purchase_price": int(base["purchase_price"]), "current_stock": int(row["qty"]), "status": 1}


def _catalogue_product(request, row):
    base, name, has_variants = row["units"][0], row["product_name"], int(bool(row["variant_id"]))
    unit_name = UNITS[base["unit_id"]][0]
    return {
        **dict.fromkeys(NEVER_FILLED), **dict.fromkeys(("min_qty", "minimum_order_qty", "status", "approved_status"), 1),
        **{key: row[key] for key in ("product_id", "product_name", "variant_id", "thumbnail", "createdAt", "updatedAt")},
        "id": row["product_id"], "user_id": request.user["id"], "name": name, "slug": "-".join(name.lower().split()),
        "product_type": "product", "unit": unit_name, "refundable": 0, "variant_product": has_variants,
        "unit_price": base["sale_price"], "purchase_price": base["purchase_price"], "tax_model": "include",
        "current_stock": row["qty"], "details": row["description"] or "", "variant_name": row["variant_name"] or "",
        "variant_sku": row["sku"] or "", "variant_unit": unit_name, "is_variant": has_variants,
        "product_created_at": row["createdAt"],
        "variants": [_variant(other) for other in request.store["stock"].all(product_id=row["product_id"])
                     if other["variant_id"]]}


@call("J GET bussiness/product/list")
def product_list(request):
    """A row for each variant."""
    rows = [_catalogue_product(request, row) for row in request.store["stock"].all(shop_id=request.business()["id"])]
    return {"data": rows, "pagination": {"page": 1, "limit": len(rows), "total": len(rows)}}


@call("J POST qelt/search")
def picture_search(request):
    """Whatever is asked for, it finds the pictures of the categories."""
    query, root = request.needed("query"), request.server.root
    hits = [{"title": f"{query} ({name})", "description": name, "image_url": root + icon(id), "thumbnail": root + icon(id),
             "source": "localhost", "link": root, "width": 192, "height": 192} for id, name in SUPER_CATEGORIES.items()]
    return {"total": len(hits), "data": hits}

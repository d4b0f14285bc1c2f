"""Adding, changing and deleting products, and finding pictures for them."""

from .. import product_form
from ..calls import Refusal, call
from ..catalogue import PIECE, add_stock, remove_stock, stock_record, unit
from ..categories import SUPER_CATEGORIES, icon

BESIDE_THE_STOCK = ("product_name", "shop_id", "product_type", "tracking_type", "units", "thumbnail", "images",
                    "batches", "imei", "label")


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


@call("J POST qelt/search")
def picture_search(request):
    """Whatever is asked for, it finds the pictures of the categories."""
    query, root = request.needed("query"), request.server.root
    hits = [{"title": f"{query} ({name})", "description": name, "image_url": root + icon(id), "thumbnail": root + icon(id),
             "source": "localhost", "link": root, "width": 192, "height": 192} for id, name in SUPER_CATEGORIES.items()]
    return {"total": len(hits), "data": hits}

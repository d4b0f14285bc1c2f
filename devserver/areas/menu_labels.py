"""The labels of a menu, and the products that carry them."""

from ..calls import Refusal, call
from ..reading import changes, of_business, record_of, whole_number, whole_numbers
from ..values import now


@call("J GET menu_labels")
def menu_labels(request):
    labels = request.store["menu_labels"].all(business_id=request.business()["id"])
    return [_record(request.store, label) for label in sorted(labels, key=lambda label: label["sort_order"])]


@call("J POST menu_labels")
def create_label(request):
    labels, business = request.store["menu_labels"], request.business()
    last = max((label["sort_order"] for label in labels.all(business_id=business["id"])), default=0)
    return _save(request, labels.add(business_id=business["id"], label_name=None, color_code=None, sort_order=last + 1,
                                     status=True))


@call("J PUT menu_labels/{label id}")
def change_label(request):
    return _save(request, _label(request))


@call("J DELETE menu_labels/{label id}")
def delete_label(request):
    label = _label(request)
    _link(request, label, [])
    request.store["menu_labels"].remove(label)
    request.message = "Label deleted"


def _label(request):
    return record_of(request, "menu_labels", "Label", id=whole_number(request.fields, "label_id"))


def _save(request, label):
    sent = request.fields
    label.update(changes(sent, ["label_name", "color_code"], ["sort_order"]), updatedAt=now())
    if not label["label_name"]:
        raise Refusal("A label needs a name")
    if sent.get("status") is not None:
        if not isinstance(sent["status"], bool):
            raise Refusal("status must be true or false")
        label["status"] = sent["status"]
    if sent.get("product_ids") is not None:
        _link(request, label, whole_numbers(sent, "product_ids"))
    request.message = "Label saved"
    return _record(request.store, label)


def _link(request, label, product_ids):
    """Links that stay keep their ids: a product's first label is its main one."""
    store, links = request.store, request.store["menu_products"]
    for link in links.all(menu_id=label["id"]):
        if link["product_id"] not in product_ids:
            links.remove(link)
    for id in product_ids:
        if not of_business(store, request.business(), store["products"].get(id), "shop_id"):
            raise Refusal("Product not found")
        if not links.first(product_id=id, menu_id=label["id"]):
            links.add(product_id=id, menu_id=label["id"])


def _record(store, label):
    return {**label, "products": store["menu_products"].all(menu_id=label["id"])}

"""The units there are, and those that a business works with."""

from ..calls import Refusal, call
from ..catalogue import PIECE, UNITS
from ..values import SINCE_EVER

CATEGORIES = {"Kilogram": "Weight", "Gram": "Weight", "Litre": "Volume", "Service": "Service"}  # all others are counted


def unit_choice(store, business):
    table = store["unit_choices"]
    return table.first(business_id=business["id"]) or table.add(business_id=business["id"], unit_ids=[PIECE])


@call("J GET bussiness/product/unit_list")
def unit_list(request):
    choice = unit_choice(request.store, request.business())
    return [_unit(id, choice["id"] * 100 + id if id in choice["unit_ids"] else None) for id in UNITS]


def _unit(id, mapping_id):
    name, code = UNITS[id]
    category = CATEGORIES.get(name, "Count")
    return {"id": id, "mapping_id": mapping_id, "unit_name": name, "unit_code": code, "category": category,
            "is_decimal": int(category in ("Weight", "Volume")), "is_system": 1, "is_active": 1,
            "is_for_service": int(category == "Service"), "is_for_product": int(category != "Service"),
            "createdAt": SINCE_EVER, "updatedAt": SINCE_EVER}


@call("J POST bussiness_unit_mapp/upsert")
def choose_units(request):
    choice, ids = unit_choice(request.store, request.business()), request.fields.get("unit_ids")
    if not isinstance(ids, list) or not {str(id) for id in ids} <= {str(id) for id in UNITS}:
        raise Refusal("Unknown unit")
    choice["unit_ids"] = sorted({int(id) for id in ids})
    request.message = "Units saved"

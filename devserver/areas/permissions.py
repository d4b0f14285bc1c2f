"""The parts of the program, and which of them a device may use."""

from ..calls import call
from ..categories import WITH_TABLES, has_tables, slug
from ..sessions import BY_PASSWORD

POINT_OF_SALE = 1
SUB_MODULES = {
    5: "Tables", 6: "Kitchen display", 8: "Stock", 9: "Units", 10: "Invoices", 11: "Edit business", 12: "Parties",
    13: "Add product", 14: "Barcode labels", 15: "Ledger", 16: "Sale invoice", 17: "Sale return", 18: "Purchase",
    20: "UPI ids", 21: "Printers", 33: "Invoice setup", 34: "Table master", 36: "Menu labels", 37: "Purchase report",
    38: "Sale report", 39: "Sale return report", 41: "POS settings", 43: "Settle bills"}
FOR_TABLES = [5, 6, 34, 43]


def _module(id, name, order, sub_category_ids="", sub_modules=()):
    return {"id": id, "name": name, "slug": slug(name), "icon": "uploads/icons/module.png", "status": 1,
            "business_required": 1, "sort_order": order, "sub_category_ids": sub_category_ids,
            "sub_modules": list(sub_modules)}


@call("J GET setting/modules-with-submodules/1")
def modules(request):
    restaurants = ",".join(map(str, WITH_TABLES))
    return [_module(POINT_OF_SALE, "Point of sale", 1, sub_modules=[
        _module(id, name, order, restaurants if id in FOR_TABLES else "")
        for order, (id, name) in enumerate(SUB_MODULES.items(), 1)])]


@call("J GET permission/{device id}")
def permission(request):
    device = request.own("devices", request.text("device_id"))
    businesses = request.store["businesses"].all(user_id=request.user["id"])
    granted = {row["business_id"]: row["module"] for row in request.store["rights"].all(device_id=device["id"])}
    if device["device_type"] == BY_PASSWORD:
        everything = {str(id): {"allow": True, "status": True} for id in SUB_MODULES}
        granted = {business["id"]: [{"module_id": POINT_OF_SALE, "status": "1", "permission": everything}]
                   for business in businesses}
    nothing = [{"module_id": POINT_OF_SALE, "status": "0", "permission": {}}]
    return {
        "pos_sub_modules": {str(business["id"]): {str(id): id not in FOR_TABLES or has_tables(business)
                                                  for id in SUB_MODULES} for business in businesses},
        "permission": [{"business_id": business["id"], "bussiness_name": business["bussiness_name"],
                        "module": granted.get(business["id"], nothing)} for business in businesses]}


@call("J POST permission/upsert")
def save_permission(request):
    device, rights = request.own("devices", request.text("device_id")), request.store["rights"]
    device["name"] = request.text("name") or device["name"]
    for row in rights.all(device_id=device["id"]):
        rights.remove(row)
    for entry in request.fields.get("permission") or []:
        business = request.own("businesses", entry["business_id"])
        rights.add(device_id=device["id"], business_id=business["id"], module=[
            {"module_id": int(module["module_id"]), "status": "1" if module["status"] is True else "0",
             "permission": module.get("permission") or {}} for module in entry["module"]])
    request.live.send(request.live.account(request.user["id"]), "permission_update", {"device_id": str(device["id"])})
    request.message = "Permissions saved"

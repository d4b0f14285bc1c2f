"""The UPI ids on which a business collects money. As long as it has any, one is the default."""

import re

from ..calls import Refusal, call
from ..values import now


def add_upi_id(store, business, address):
    others = store["upi_ids"].all(business_id=business["id"])
    if any(other["upi_id"].lower() == address.lower() for other in others):
        raise Refusal("This UPI id is already added")
    store["upi_ids"].add(user_id=business["user_id"], business_id=business["id"], upi_id=address,
                         name=business["bussiness_name"], is_default=not others)


@call("J GET upi_ids")
def upi_ids(request):
    return [{**row, "created_at": row["createdAt"], "updated_at": row["updatedAt"]}
            for row in request.store["upi_ids"].all(business_id=request.business()["id"])]


@call("J POST upi_ids")
def save_upi_id(request):
    business, address = request.business(), request.needed("upi_id")
    if not re.fullmatch(r"[\w.-]{2,256}@[a-zA-Z]{2,64}", address, re.ASCII):
        raise Refusal("Enter a valid UPI id")
    add_upi_id(request.store, business, address)
    request.message = "UPI id added"


@call("J DELETE upi_ids/{id}")
def delete_upi_id(request):
    table, row = request.store["upi_ids"], request.own("upi_ids", request.text("id"))
    table.remove(row)
    if row["is_default"] and (oldest := table.first(business_id=row["business_id"])):
        oldest.update(is_default=True, updatedAt=now())
    request.message = "UPI id deleted"


@call("J PATCH upi_ids/{id}/default")
def make_default(request):
    chosen = request.own("upi_ids", request.text("id"))
    for row in request.store["upi_ids"].all(business_id=chosen["business_id"]):
        row.update(is_default=row is chosen, updatedAt=now())
    request.message = "Default UPI id changed"

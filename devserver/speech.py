"""How the server speaks: as always, or in other words that contract.md allows as well.

It stands where calls come in and answers go out, so handlers, store and test controls know one way only.
"""

import json
import re

from .calls import Refusal
from .catalogue import STOCK_KEPT
from .contract import CONTRACT, Type
from .start_data.bare_goods import NUMBER_WITHOUT_ID, WITHOUT_STOCK_ID
from .values import money, total

NAMES_A_RECORD = {"bills/save": "bussiness_id", "bussiness/business_add": "id"}  # all others name the business
RECORD_IDS = 1000  # so much a business's record is above its number
ANYTHING, PRODUCT_ROWS = Type("any"), Type("list", item=Type("ProductRow"))


class Speech:
    """As always."""

    def understood(self, path, fields):
        return fields

    def check(self, call, fields):
        """Refuses what a client must not send."""

    def said(self, call, fields, payload):
        return payload


class Paraphrase(Speech):
    """A client that reads with care shows the same and saves the same."""

    def understood(self, path, fields):
        if path == "product/stock/list":
            return {key: value for key, value in fields.items() if key != "product_id"}
        key = NAMES_A_RECORD.get(path)
        if str(fields.get(key)).isdecimal():
            return {**fields, key: str(int(fields[key]) - RECORD_IDS)}
        return fields

    def check(self, call, fields):
        wrong = [] if call.form else CONTRACT.differences(fields, call.sent, "request")
        if str(id := fields.get(NAMES_A_RECORD.get(call.path))).startswith("-"):
            wrong = [f"{int(id) + RECORD_IDS} is no business's record"]
        elif call.path == "bills/save":
            rows = json.loads(fields.get("products", "[]"))
            wrong = CONTRACT.differences(rows, PRODUCT_ROWS, "products") + list(_made_up_ids(rows))
        if wrong := [fault for fault in wrong if not fault.endswith("is missing")]:  # that is for the call to judge
            raise Refusal("; ".join(wrong[:5]))

    def said(self, call, fields, payload):
        if call.path == "product/stock/list" and fields.get("pos_type") == "1":
            payload = {"data": _without_dishes(**payload["data"])}
        return _otherwise(payload, call.reply)


def _without_dishes(data, pagination):
    """Some come only with the products for the tables."""
    rows = [row for row in data if row.get("told", {}).get("pos_type") != "2"]
    return {"data": rows, "pagination": {**pagination, "total": pagination["total"] - len(data) + len(rows)}}


def _made_up_ids(rows):
    for row in rows:
        if row.get("product_name") == WITHOUT_STOCK_ID and row["stock_id"] is not None:
            yield f"{row['stock_id']} is another product's stock id"
        for piece in row.get("imei_items", []):
            if piece.get("imei_id") == "" and piece["imei_number"] != NUMBER_WITHOUT_ID:
                yield f"the typed number {piece['imei_number']} needs the id 0"


def _otherwise(value, type_):
    if isinstance(value, list):
        value = [_otherwise(item, type_.item or ANYTHING) for item in value]
    elif isinstance(value, dict):
        value = _record(value, type_)
    return _in_form(value, type_.other) if type_.other else value


def _record(record, type_):
    """Without what is null or can be found otherwise."""
    types, told = CONTRACT.records.get(type_.name, type_).keys, _told(record, type_.name)
    said = {key: value for key, value in {**record, **told}.items() if value is not None and key != "told"}
    return {key: _otherwise(value, types.get(key, ANYTHING)) for key, value in said.items()
            if key in told or not types.get(key, ANYTHING).dispensable}


def _told(record, name):
    """What has to be said, and is not the plain truth."""
    told = record.get("told", {})
    if name == "Business":
        return {"id": record["id"] + RECORD_IDS}
    if name == "Stock" and record["is_inventory_manage"] != STOCK_KEPT:
        return {"is_inventory_manage": record["is_inventory_manage"], **told}
    if name == "Bill":
        return {"bill_items": [{**row, "told": _of_its_line(row, record["bill_items"])} for row in record["bill_items"]]}
    return told


def _of_its_line(row, rows):
    """A serial number has the figures of all of its line."""
    line = [other for other in rows if row["imei_number"] and other["imei_number"] and other["stock_id"] == row["stock_id"]]
    return {"stock_id": row["stock_id"] or None,
            **({key: money(total(line, key)) for key in ("gst_amount", "total_amount")} if line else {})}


def _in_form(value, type_):
    if type_.name == "s":
        return value if isinstance(value, str) else json.dumps(value, ensure_ascii=False)
    if type_.name == "object":
        return dict.fromkeys(type_.keys, value)
    return json.loads(value) if re.fullmatch(r"-?(0|[1-9]\d{0,14})(\.\d+)?", value) else value

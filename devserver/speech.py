"""How the server speaks: as always, or in other words that contract.md allows as well.

It stands where calls come in and answers go out, so handlers, store and test controls know one way only.
"""

import json
import re

from .calls import Refusal
from .contract import CONTRACT, Type
from .start_data.bare_goods import NUMBER_WITHOUT_ID, WITHOUT_STOCK_ID
from .values import money, total


class Speech:
    """As always."""

    def understood(self, path, fields):
        return fields

    def check(self, call, fields):
        """Refuses what a client must not send."""

    def said(self, call, fields, payload):
        return payload


class Paraphrase(Speech):
    """Whoever reads it with care shows the same and saves the same."""

    def understood(self, path, fields):
        fields = dict(fields)
        if path == "product/stock/list":
            fields.pop("product_id", None)
        elif (id := str(fields.get(key := NAMES_A_RECORD.get(path)))).isdecimal():
            fields[key] = str(int(id) - OTHER_RECORD_IDS)
        return fields

    def check(self, call, fields):
        typed = {key: type_ for key, type_ in call.sent.keys.items() if key in fields} if not call.form else {}
        wrong = CONTRACT.differences(fields, Type("object", keys=typed), "request")
        if call.path == "bills/save":
            rows = json.loads(fields.get("products") or "[]")
            wrong = CONTRACT.differences(rows, PRODUCT_ROWS, "products") or list(_made_up_ids(rows))
        if wrong:
            raise Refusal("; ".join(wrong[:5]))

    def said(self, call, fields, payload):
        if call.path == "product/stock/list" and fields.get("pos_type") == "1":
            rows = [row for row in payload["data"]["data"] if row.get("told", {}).get("pos_type") != "2"]
            payload = {"data": {**payload["data"], "data": rows}}
        return _otherwise(payload, call.reply)


OTHER_RECORD_IDS = 1000  # so much above the number of the business
NAMES_A_RECORD = {"bills/save": "bussiness_id", "bussiness/business_add": "id"}
PRODUCT_ROWS = Type("list", item=Type("ProductRow"))


def _made_up_ids(rows):
    for row in rows:
        if row["product_name"] == WITHOUT_STOCK_ID and row["stock_id"] is not None:
            yield f"{row['stock_id']} is another product's stock id"
        for piece in row.get("imei_items", []):
            if piece["imei_id"] == "" and piece["imei_number"] != NUMBER_WITHOUT_ID:
                yield f"the number {piece['imei_number']} needs the id 0"


def _otherwise(value, type_):
    if isinstance(value, dict) and type_.name != "any":
        value = _record(value, type_)
    elif type_.name == "list" and value:
        value = [_otherwise(item, type_.item) for item in value]
    return _in_form(value, type_.other) if type_.other else value


def _record(record, type_):
    types = CONTRACT.records.get(type_.name, type_).keys
    told = {**record.get("told", {}), **TOLD.get(type_.name, lambda record: {})(record)}
    return {key: _otherwise(value, types.get(key, ANYTHING)) for key, value in {**record, **told}.items()
            if value is not None and key != "told" and (key in told or not types.get(key, ANYTHING).dispensable)}


ANYTHING = Type("any")
TOLD = {  # what is neither left out nor said as always
    "Business": lambda record: {"id": record["id"] + OTHER_RECORD_IDS},
    "Stock": lambda record: {"is_inventory_manage": record["is_inventory_manage"]} if record["is_inventory_manage"] != 1 else {},
    "Bill": lambda record: {"bill_items": [_bill_row(row, record["bill_items"]) for row in record["bill_items"]]}}


def _bill_row(row, rows):
    """Each serial number has the figures of its line."""
    told = {"stock_id": row["stock_id"] or None}
    if row["imei_number"]:
        line = [other for other in rows if other["imei_number"] and other["stock_id"] == row["stock_id"]]
        told |= {key: money(total(line, key)) for key in ("gst_amount", "total_amount")}
    return {**row, "told": told}


def _in_form(value, type_):
    if type_.name == "s":
        return value if isinstance(value, str) else json.dumps(value, ensure_ascii=False)
    if type_.name == "object":
        return dict.fromkeys(type_.keys, value)
    return json.loads(value) if re.fullmatch(r"-?(0|[1-9]\d{0,14})(\.\d+)?", value) else value

"""A restaurant's tables, and who sits at them."""

from ..calls import Refusal, call
from ..reading import changes, record_of, whole_number, whole_numbers
from ..restaurant import AVAILABLE, OUT_OF_SERVICE
from ..restaurant.guests import refuse_once_billed, remove_guest, seat_guest
from ..restaurant.orders import lines_to_pay, refuse_unless_deletable
from ..restaurant.records import guest_record, table_record
from ..restaurant.tables import add_table, guests_at, merge, unmerge
from ..values import now


@call("J GET pos/tablelist")
def table_list(request):
    tables = request.store["tables"].all(business_id=request.business()["id"])
    return [table_record(request.store, table) for table in sorted(tables, key=lambda table: table["sort_order"])]


@call("J POST pos/table")
def create_table(request):
    business, fields = request.business(), _table_form({"table_name": None, "capacity": 0, **request.fields})
    request.message = "Table added"
    return table_record(request.store, add_table(request.store, business, **fields))


@call("J PUT pos/table/{table id}")
def change_table(request):
    table = _table(request)
    table.update(_table_form(request.fields), updatedAt=now())
    request.message = "Table saved"
    return table_record(request.store, table)


def _table_form(sent):
    fields = changes(sent, ["table_name", "table_code", "zone"], ["floor", "sort_order", "status"])
    if "table_name" in fields and not fields["table_name"]:
        raise Refusal("A table needs a name")
    if "table_code" in fields:
        fields["table_code"] = fields["table_code"] or ""
    if "capacity" in sent:
        fields["capacity"] = whole_number(sent, "capacity")
        if not fields["capacity"]:
            raise Refusal("A table needs at least one seat")
    if not AVAILABLE <= fields.get("status", AVAILABLE) <= OUT_OF_SERVICE:
        raise Refusal("Unknown table status")
    return fields


@call("J DELETE pos/table/{table id}")
def delete_table(request):
    table = _table(request)
    if guests_at(request.store, table):
        raise Refusal("This table has guests")
    if table["merge_group_id"]:
        raise Refusal("Unmerge this table first")
    request.store["tables"].remove(table)
    request.message = "Table deleted"


@call("J POST pos/table/merge")
def merge_tables(request):
    current = _table(request, "current_table_id")
    if not (others := [table for table in _named_tables(request) if table is not current]):
        raise Refusal("Choose another table")
    merge(request.store, current, others)
    request.message = "Tables merged"
    return {"merge_group_id": current["merge_group_id"]}


@call("M POST pos/table/unmerge")
def unmerge_tables(request):
    unmerge(request.store, _named_tables(request))
    request.message = "Tables unmerged"


@call("J POST pos/guest")
def add_guest(request):
    guest = seat_guest(request.store, _table(request), whole_number(request.fields, "seats"),
                       request.text("guest_label"), request.user["id"])
    request.message = "Guest added"
    return guest_record(request.store, guest)


@call("J DELETE pos/guestdelete/{guest id}")
def delete_guest(request):
    guest = record_of(request, "guests", "Guest", id=whole_number(request.fields, "guest_id"))
    if whole_number(request.fields, "session_id") != guest["session_id"]:
        raise Refusal("This is not the guest's session")
    refuse_once_billed(guest)
    if lines_to_pay(request.store, guest):
        refuse_unless_deletable(request.store, request.business())
    remove_guest(request.store, guest)
    request.message = "Guest removed"


def _table(request, key="table_id"):
    return record_of(request, "tables", "Table", id=whole_number(request.fields, key))


def _named_tables(request):
    ids = whole_numbers({"merge_table_id": request.needed("merge_table_id").split(",")}, "merge_table_id")
    return [record_of(request, "tables", "Table", id=id) for id in ids]

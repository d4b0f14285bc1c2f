"""What a business has chosen: at the till and on its invoices."""

from ..calls import Refusal, call
from ..reading import whole_number
from ..values import now

ON, OFF = 1, 2
TILL = {  # id: (key, name, description, default)
    1: ("print_kot", "Print kitchen ticket", "Print the ticket as soon as the order is sent", ON),
    3: ("print_bill", "Print bill", "Print the bill as soon as it is saved", OFF),
    4: ("share_bill", "Send bill to customer", "Send the bill as PDF to the customer's chat", ON),
    5: ("walk_in_details", "Ask for customer details", "Ask for name and number of a walk-in customer", ON),
    6: ("terms_on_bill", "Terms and conditions", "Print your terms and conditions on bills", OFF),
    7: ("waiter_requests_bill", "Settle at the counter", "The waiter requests the bill, the counter settles it", ON),
    8: ("delete_kitchen_order", "Delete kitchen orders", "Allow orders to be deleted after they were sent", ON),
    9: ("show_gst", "Show GST on bills", "Print the GST on bills; the totals stay the same", OFF)}


def till_setting(store, business, id):
    """Whether a point-of-sale setting is on."""
    chosen = store["till_settings"].first(business_id=business["id"], setting=id)
    return (chosen["status"] if chosen else TILL[id][3]) == ON


def choose(store, business, id, status):
    table = store["till_settings"]
    row = table.first(business_id=business["id"], setting=id) or table.add(business_id=business["id"], setting=id)
    row["status"] = status


def show_gst(store, business):
    """For a business with a GST number, whose receipts are tax invoices."""
    choose(store, business, 9, ON)


@call("J GET pos_settings")
def pos_settings(request):
    chosen = {row["setting"]: row["status"]
              for row in request.store["till_settings"].all(business_id=request.business()["id"])}
    return [{"permission_id": id, "key": key, "name": name, "description": description, "status": chosen.get(id),
             "default_status": default} for id, (key, name, description, default) in TILL.items()]


@call("J PUT pos_settings/bulk")
def save_pos_settings(request):
    business = request.business()
    for choice in request.fields.get("permissions") or []:
        id, status = int(choice["permission_id"]), int(choice["status"])
        if id not in TILL or status not in (ON, OFF):
            raise Refusal("Unknown setting")
        choose(request.store, business, id, status)
    request.message = "Settings saved"


SWITCHES = ["show_shop_logo", "show_mobile_number", "show_customer_due_balance"]
TEXTS = ["sign_label", "sale_prefix", "sale_return_prefix", "purchase_prefix", "purchase_return_prefix"]
LISTS = ["terms_conditions", "other_legal_details"]


def invoice_settings(store, business):
    table = store["invoice_settings"]
    return table.first(bussiness_id=business["id"]) or table.add(
        bussiness_id=business["id"], is_gst_bill=1, **dict.fromkeys(SWITCHES, 1), autosendinvoice=0,
        terms_conditions=[], other_legal_details=[], sign_label="Authorised signatory", sale_counter="1",
        sale_prefix="INV-", sale_return_prefix="SR-", purchase_prefix="PUR-", purchase_return_prefix="PR-",
        sale_invoice_counter=1, sale_return_invoice_counter=1, purchase_invoice_counter=1,
        purchase_return_invoice_counter=1)


@call("J GET invoice-settings")
def read_invoice_settings(request):
    return invoice_settings(request.store, request.business("bussiness_id"))


@call("J POST invoice-settings/upsert")
def save_invoice_settings(request):
    business = request.business("bussiness_id")
    row, sent = invoice_settings(request.store, business), request.fields
    row.update({key: int(sent[key]) for key in SWITCHES if key in sent})
    row.update({key: sent[key] or "" for key in TEXTS if key in sent})
    row.update({key: sent[key] or [] for key in LISTS if key in sent})
    first = whole_number(sent, "sale_counter")
    if first and not request.store["bills"].first(bussiness_id=business["id"], bill_type=1):
        row["sale_invoice_counter"] = max(row["sale_invoice_counter"], first)
    row.update(sale_counter=str(row["sale_invoice_counter"]), updatedAt=now())
    request.message = "Invoice settings saved"

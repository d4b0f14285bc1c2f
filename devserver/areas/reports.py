"""The four reports."""

import re

from ..bills import PUBLISHED, PURCHASE, PURCHASE_RETURN, SALE, SALE_RETURN
from ..calls import call
from ..reading import day, whole_number
from ..reports.purchases import purchase_report
from ..reports.returns import purchase_return_report, sale_return_report
from ..reports.sales import sale_report


@call("J GET bills/salereport")
def sales(request):
    return sale_report(request.store, _bills(request, SALE))


@call("J GET bills/purchase/report")
def purchases(request):
    return purchase_report(request.store, _bills(request, PURCHASE))


@call("J GET bills/salereturn/report")
def sale_returns(request):
    return sale_return_report(request.store, _bills(request, SALE_RETURN))


@call("J GET bills/purchasereturn/report")
def purchase_returns(request):
    return purchase_return_report(request.store, _bills(request, PURCHASE_RETURN))


def _bills(request, bill_type):
    """The end date is a key without a value."""
    bare = next((key for key in request.fields if re.fullmatch(r"\d+-\d+-\d+", key)), None)
    last = day({"The end date": bare}, "The end date")
    first = f"{whole_number(request.fields, 'year', int(last[:4])):04}-01-01"
    bills = request.store["bills"].all(bussiness_id=request.business()["id"], bill_type=bill_type, status=PUBLISHED)
    return [bill for bill in bills if first <= bill["invoice_date"] <= last]

"""What a new server holds. Each module fills one area; later ones build on earlier ones."""

from datetime import timedelta

from ..values import clock_at, local_now
from . import accounts, bare_goods, bills, full_shop, parties, products, tables


def fill(store):
    """The little that tests count on."""
    _found(store)
    bills.fill(store)
    tables.fill(store)


def fill_full_shop(store):
    with clock_at(local_now() - timedelta(days=60)):
        _found(store)
    full_shop.fill(store)


def with_bare_goods(fill):
    def fill_both(store):
        fill(store)
        bare_goods.fill(store)
    return fill_both


def _found(store):
    accounts.fill(store)
    products.fill(store)
    parties.fill(store)

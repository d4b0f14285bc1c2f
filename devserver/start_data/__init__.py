"""What a new server holds. Each module fills one area; later ones build on earlier ones."""

from . import accounts, bills, parties, products, tables


def fill(store):
    accounts.fill(store)
    products.fill(store)
    parties.fill(store)
    bills.fill(store)
    tables.fill(store)

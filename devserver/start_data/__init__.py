"""What a new server holds. Each module fills one area; later ones build on earlier ones."""

from . import accounts


def fill(store):
    accounts.fill(store)

"""What the users of the tills were told, held against what the server has."""

from collections import defaultdict


def faults(book, stored):
    """The book has a dictionary for each thing that was to be saved; what is stored comes as (what, mark, business)."""
    businesses = defaultdict(list)
    for what, mark, business in stored:
        businesses[what, mark].append(business)
    found = []
    for deed in book:
        copies = businesses.pop((deed["what"], deed["mark"]), [])
        wrong = [f"lies under business {business}, and not under {deed['business']}"
                 for business in copies if business != deed["business"]]
        if deed["told"] == "saved" and not copies:
            wrong.append("was reported as saved, and is missing")
        if deed["told"] == "refused" and copies:
            wrong.append("was reported as refused, and is stored")
        if len(copies) > 1 + deed["repeats"]:
            wrong.append(f"is stored {len(copies)} times, and {deed['repeats']} repeats were agreed to")
        found += [f"the {deed['what']} of {deed['mark']} {fault}" for fault in wrong]
        found += [f"at the {deed['what']} of {deed['mark']} {complaint}" for complaint in deed["complaints"]]
    return found + [f"the {what} of {mark} is stored, and nobody was told of it" for what, mark in businesses]

import unittest

from soak_program.book import faults


def deed(told="saved", repeats=0, complaints=()):
    return {"what": "bill", "mark": "till 1, 7", "business": 1, "told": told, "repeats": repeats,
            "complaints": complaints}


class BookTest(unittest.TestCase):
    def test_what_the_tills_were_told_is_held_against_the_server(self):
        here, elsewhere = ("bill", "till 1, 7", 1), ("bill", "till 1, 7", 2)
        for book, stored, fault in [
            ([deed()], [here], None),
            ([deed()], [], "is missing"),
            ([deed()], [here, here], "is stored 2 times"),
            ([deed(repeats=1)], [here, here], None),
            ([deed(repeats=1)], [here] * 3, "is stored 3 times"),
            ([deed()], [elsewhere], "lies under business 2"),
            ([deed("refused")], [], None),
            ([deed("refused")], [here], "is stored"),
            ([deed("doubtful")], [], None),
            ([deed("doubtful")], [here], None),
            ([deed("doubtful")], [here, here], "is stored 2 times"),
            ([deed("refused", complaints=["its editor was emptied"])], [], "editor"),
            ([], [here], "nobody was told"),
        ]:
            with self.subTest(book=book, stored=stored):
                found = faults(book, stored)
                self.assertEqual(len(found), bool(fault))
                self.assertIn(fault or "", "".join(found))

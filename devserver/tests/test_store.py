import tempfile
import unittest
from pathlib import Path

from devserver.shop_file import UnreadableShop, open_shop
from devserver.store import Store


class StoreTest(unittest.TestCase):
    def setUp(self):
        self.folder = Path(self.enterContext(tempfile.TemporaryDirectory()))

    def opened(self, store):
        self.addCleanup(store.close)
        return store


class Transactions(StoreTest):
    def setUp(self):
        super().setUp()
        self.store = self.opened(Store(self.folder / "shop"))
        with self.store.transaction():
            self.store["bills"].add_many({"party": party, "rows": []} for party in (7, 7, 8, None))

    def change_much(self):
        bills = self.store["bills"]
        bills.get(1)["party"] = 8
        bills.get("2")["rows"].append({"name": "चाय"})
        bills.remove(bills.get(4))
        self.store["payments"].add(bill=1).update(amount=5)
        self.assertEqual([bill["id"] for bill in bills.all(party=8)], [1, 3])
        self.assertIs(bills.first(party=7), bills.get(2))

    def stored(self):
        other = self.opened(Store(self.folder / "shop"))
        with other.transaction():
            return ([(bill["party"], bill["rows"]) for bill in other["bills"].all()],
                    [payment["amount"] for payment in other["payments"].all()])

    def test_all_changes_are_kept(self):
        with self.store.transaction():
            self.change_much()
        self.assertEqual(self.stored(), ([(8, []), (7, [{"name": "चाय"}]), (8, [])], [5]))
        with self.store.transaction():
            self.assertEqual(self.store["bills"].add()["id"], 5)

    def test_or_none(self):
        def refuse():
            raise ValueError

        def leave_what_cannot_be_stored():
            self.store["payments"].get(1)["amount"] = float("nan")

        for end in (refuse, leave_what_cannot_be_stored):
            with self.subTest(end.__name__):
                with self.assertRaises(ValueError), self.store.transaction():
                    self.change_much()
                    end()
                self.assertEqual(self.stored(), ([(7, []), (7, []), (8, []), (None, [])], []))
                with self.store.transaction():
                    self.assertEqual(self.store["bills"].get(1)["party"], 7)

    def test_reading_writes_nothing(self):
        before = {file: file.read_bytes() for file in (self.folder / "shop", self.folder / "shop-wal")}
        with self.store.transaction():
            for bill in self.store["bills"].all():
                bill["party"] = bill["party"]
        self.assertEqual({file: file.read_bytes() for file in before}, before)

    def test_finding(self):
        with self.store.transaction():
            bills = self.store["bills"]
            for found, ids in [(bills.all(party=None), [4]), (bills.all(party=[8, 7]), [1, 2, 3]),
                               (bills.all(party=[]), []), (bills.page(2, 3), [4]),
                               (bills.page(1, 2, newest_first=True, party=[7, 8]), [3, 2])]:
                self.assertEqual([bill["id"] for bill in found], ids)
            self.assertEqual([bills.get(id) for id in (None, "", "x", 9, "9" * 30)], [None] * 5)


class DamagedShop(StoreTest):
    def test_it_is_named_and_left_alone(self):
        file = self.folder / "shop.sqlite"
        file.write_text("damaged " * 100)
        with self.assertRaisesRegex(UnreadableShop, file.name):
            open_shop(self.folder)
        self.assertEqual(file.read_text(), "damaged " * 100)

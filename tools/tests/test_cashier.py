import re
import unittest

from cashier_program.customers import Customers

STEP = r"\d+ (press|type|scan|click|tap|see) [^;]+|\d+ (look|finish|news|no answer)"


class CustomersTest(unittest.TestCase):
    def test_their_deeds_can_be_done(self):
        for seed in range(300):
            for deed in Customers(seed).draw(10)[1:]:
                with self.subTest(seed=seed, deed=deed):
                    self.assertRegex(deed, rf"^(-|[a-z ]+([+=-]\d+)?): ({STEP})(; ({STEP}))*$")
                    self.assertFalse(set(re.findall(r"\b[A-Z]{4,}\b", deed)) - {"SEND"}, "a word of the roads is left")

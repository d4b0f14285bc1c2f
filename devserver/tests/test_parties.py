from devserver.tests.shop import Device, ShopTest

FORM = ["party_name", "bussiness_id", "contact_number", "id", "state", "credit_limit", "pincode", "opening_balance",
        "address", "gst_number"]


class Parties(ShopTest):
    async def asyncSetUp(self):
        await super().asyncSetUp()
        self.till = await Device(self).sign_in()

    async def parties(self, **asked):
        return {party["id"]: party for party in await self.till.data("M POST bussiness/party/list", **asked)}

    async def save(self, **fields):
        return (await self.till.call("M POST bussiness/party/save", **{key: fields.get(key) or "" for key in FORM}))[1]

    async def test_a_new_party_belongs_to_its_business(self):
        id = (await self.save(bussiness_id=2, party_name="इमरान", contact_number="9123456780"))["data"]["id"]
        party = (await self.parties(business_id=2))[id]
        self.assertEqual([party[key] for key in ("party_name", "user_id", "state", "credit_limit", "address")],
                         ["इमरान", 2, "", "0.00", None])
        self.assertNotIn(id, await self.parties(business_id=1))
        self.assertEqual(list(await self.parties()), [1, 2, 3, 4, 5, id])

    async def test_an_edit_changes_what_was_typed_and_a_refused_one_nothing(self):
        before = (await self.parties())[1]
        for wrong in ({"party_name": " "}, {"credit_limit": "much"}, {"bussiness_id": 2}, {"id": 99}):
            self.assertIs((await self.save(**{**before, "address": "Elsewhere", **wrong}))["success"], False, wrong)
        await self.save(**{**before, "party_name": "Ramesh Patil"})
        after = (await self.parties())[1]
        self.assertEqual(after, {**before, "party_name": "Ramesh Patil", "updatedAt": after["updatedAt"]})

    async def test_drafts_and_cancelled_bills_are_no_dues(self):
        dues = await self.till.data("M POST bussiness/party/due-list", bussiness_id=1)
        self.assertEqual([(party["id"], party["total_due"], party["pending_bills_count"]) for party in dues],
                         [(1, "2000.00", 1), (3, "4662.00", 1)])

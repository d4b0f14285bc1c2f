"""The shop's server: it has good and bad days, and a memory."""

import asyncio
import signal
from pathlib import Path
from urllib.parse import urlsplit

from devserver.tests.shop import Device, RunningServer

BUSINESSES = (1, 2)
MISHAPS = [  # so many of a hundred calls meet each
    (3, "fail", {"status": 200, "body": {"status": False, "success": False, "message": "The server is busy"}}),
    (2, "fail", {"status": 502, "body": "<html>Bad Gateway</html>"}),
    (2, "fail", {"status": 504, "body": "<html>Gateway Timeout</html>", "after": True}),
    (2, "fail", {"status": 0, "after": False}),
    (2, "fail", {"status": 0, "after": True}),
    (2, "delay", {"ms": 300}),
]
SAVES = ("bills/save", "bills/payment/add", "bills/settle/*", "pos/kot", "pos/kot/session/*")


class Shop(RunningServer):
    def __init__(self, folder, dice, options):
        self.options = self.chosen = ["--test", *options]
        self.folder, self.dice, self.falls = folder, dice, 0
        self.log = open(Path(folder, "server.log"), "a")

    async def start(self):
        await super().start()
        self.options = [*self.chosen, "--port", str(urlsplit(self.root).port)]  # from now on
        # Guests whose dishes were never confirmed keep their seats. Among 10,000 bills they would fill the house.
        await self.control("edit", table="tables", match={"business_id": 2}, values={"capacity": 100_000})
        for path in SAVES:  # so that a till has the time to lose its power over them
            await self.control("delay", path=path, ms=100, times=10**9, percent=50)

    async def have_bad_days(self, over):
        """Until then calls go wrong, and the server is killed or stands still again and again. Then it is well."""
        await self.begin_mishaps()
        while not over.is_set():
            try:
                await asyncio.wait_for(over.wait(), self.dice.expovariate(1 / 6))
            except asyncio.TimeoutError:
                await self.dice.choice((self.fall, self.stand_still, self.stand_still))()
        await self.control("fail", path="*", times=0)
        await self.control("delay", path="*", ms=0)

    async def begin_mishaps(self):
        for percent, do, order in MISHAPS:
            await self.control(do, path="*", times=10**9, percent=percent, seed=self.dice.random(), **order)

    async def fall(self):
        self.falls += 1
        await self.kill()
        await self.start()
        await self.begin_mishaps()

    async def stand_still(self):
        self.server.send_signal(signal.SIGSTOP)
        await asyncio.sleep(self.dice.random())
        self.server.send_signal(signal.SIGCONT)

    async def kill(self):
        self.server.kill()
        await self.server.wait()
        await self.http.close()

    async def everything(self):
        """What the server has, as (what, mark, business)."""
        owner = await Device(self).sign_in()
        for business in BUSINESSES:
            async for id in _bills(owner, business):
                for what, mark in _parts((await owner.data(f"J GET bills/getbill/{id}"))["bill"]):
                    yield what, mark, business
            for session in await owner.data("J GET pos/kot/kitchen-display", business_id=business):
                guest = session["tables"][0]["guest"]
                if guest.get("bill") and guest["status"] == "1":  # else it is among the bills
                    for line in guest["bill"]["items"]:
                        yield "ticket", _ticket(guest, line), business


async def _bills(owner, business):
    page = pages = 1
    while page <= pages:
        answer = await owner.data("J GET bills", business_id=business, page=page, limit=1000)
        for line in answer["bills"]:
            yield line["id"]
        page, pages = page + 1, answer["totalPages"]


def _parts(bill):
    """A sale has its mark in the note, a table's bill in the name of the guest, a payment in its reference."""
    guest = (bill.get("extra_data") or {"guests": [None]})["guests"][0]
    mark = guest["guest_label"] if guest else bill.get("note")
    yield "bill", mark
    for payment in bill["payments"]:
        if reference := payment.get("utr") or guest and mark:
            yield "payment", reference
    for line in bill["bill_items"] if guest else []:
        yield "ticket", _ticket(guest, line)


def _ticket(guest, line):
    return f"{guest['guest_label']}, {float(line['qty']):g} portions"

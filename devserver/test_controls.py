"""Lets a test decide how the server behaves. Without --test nothing here has an effect."""

import asyncio
import json
from contextlib import suppress
from fnmatch import fnmatchcase
from functools import reduce
from operator import getitem
from random import Random

from aiohttp import web

from .catalogue import remove_stock
from .contract import CONTRACT
from .deforming import Deformer
from .parties import add_party
from .start_data import many_products
from .start_data.bill_form import bill, line
from .start_data.tables import add_full_house


def _dice(percent=100, seed=0):
    return {"percent": percent, "dice": Random(seed)}


def _strikes(rule):
    return rule["dice"].randrange(100) < rule["percent"]


class TestControls:
    def __init__(self, server, on):
        self.server, self.on = server, on
        self.forget()

    def forget(self):
        self.failures, self.delays, self.spoils, self.requests = [], [], [], []
        self.overlooks = []
        self.deformer = None
        self.refuse_login = self.sort_bills_by_date = False

    # What the calls and the live channel ask.

    def record(self, http, path, form, fields, files):
        if self.on:
            kind = {True: "M", False: "J", None: None}[form]
            self.requests.append({"method": http.method, "path": path, "kind": kind, "fields": fields,
                                  "files": {key: [file.filename for file in value] for key, value in files.items()},
                                  "headers": {key.lower(): value for key, value in http.headers.items()}})

    def record_connection(self, credentials):
        if self.on:
            self.requests.append({"method": "CONNECT", "path": "socket.io", "fields": credentials or {}})

    def noticed(self, path, fields):
        """What is left of a call's fields for a server that overlooks some."""
        unseen = {key for order, keys in self.overlooks if fnmatchcase(path, order) for key in keys}
        return {key: value for key, value in fields.items() if key not in unseen}

    def failure(self, http, path, after=False):
        """What a test ordered in place of the real answer, before or after the call takes effect."""
        rule = self._use_failure(path, after)
        if not rule:
            return None
        if not rule["status"]:
            if http.transport:
                http.transport.abort()
            return web.Response()
        body = rule.get("body")
        if isinstance(body, str) or body is None:
            return web.Response(status=rule["status"], text=body or "")
        return web.json_response(body, status=rule["status"])

    def spoiled(self, path, response):
        """The real answer, with the values that a test ordered in it."""
        for rule in self.spoils:
            if fnmatchcase(path, rule["path"]) and rule["times"] > 0:
                body, (*way, last) = json.loads(response.text), rule["at"]
                with suppress(LookupError):  # a refusal, or a shorter page
                    reduce(getitem, way, body)[last] = rule["value"]
                    rule["times"] -= 1
                    response = web.json_response(body)
        return response

    def deformed(self, http, path, response):
        """The answer with something odd in it, if a test ordered that for this call."""
        if not self.deformer:
            return response
        kind = "M" if http.content_type == "multipart/form-data" else "J"
        answer = self.deformer.answer(f"{kind} {http.method} {path}", json.loads(response.text))
        return web.Response(text=answer, status=response.status, content_type="application/json")

    def deformed_value(self, event, value):
        """The same for an event's payload, and the answer to one."""
        return self.deformer.value(event, value) if self.deformer else value

    def ordered_answer(self, event):
        """The acknowledgement that a test ordered in place of the real one."""
        if any(rule["path"] == event for rule in self.failures):
            return self._use_failure(event, after=False)["body"]

    async def wait(self, path, matches=fnmatchcase):
        """After a call or an event took effect: holds its answer back, as ordered."""
        for rule in list(self.delays):
            if matches(path, rule["path"]) and rule["times"] > 0 and _strikes(rule):
                rule["times"] -= 1
                with suppress(asyncio.TimeoutError):
                    await asyncio.wait_for(rule["over"].wait(), rule["ms"] / 1000)

    async def hold(self, http, path, response):
        """After the call took effect: waits, and answers something else or nothing, as ordered."""
        await self.wait(path)
        instead = self.failure(http, path, after=True)
        return self.deformed(http, path, response) if instead is None else instead

    def _use_failure(self, path, after):
        for rule in self.failures:
            if fnmatchcase(path, rule["path"]) and rule["after"] == after and _strikes(rule):
                rule["times"] -= 1
                if rule["times"] < 1:
                    self.failures.remove(rule)
                return rule
        return None

    # What a test sends.

    async def answer(self, http):
        order = json.loads(await http.text())
        run = getattr(self, "do_" + str(order.pop("do", "")), None)
        if not run:
            return web.json_response({"status": False, "message": "Unknown order"}, status=400)
        with self.server.store.transaction():
            data = run(**order)
        if asyncio.iscoroutine(data):
            data = await data
        return web.json_response({"status": True, "message": "OK", "data": data})

    def do_reset(self):
        self.forget()
        self.server.store.clear()
        self.server.fill(self.server.store)
        self.do_ping(every_ms=25000, timeout_ms=20000)
        self.do_drop()

    def do_fail(self, path, status=500, body=None, times=1, after=None, **chance):
        if times:
            self.failures.append({"path": path, "status": status, "body": body, "times": times,
                                  "after": status == 0 if after is None else after, **_dice(**chance)})
        else:
            self.failures = [rule for rule in self.failures if rule["path"] != path]

    def do_overlook(self, path, keys):
        self.overlooks.append((path, keys))

    def do_spoil(self, path, at, value, times=1):
        self.spoils.append({"path": path, "at": at, "value": value, "times": times})

    def do_deform(self, call, seed):
        self.deformer = Deformer(call, seed)

    async def do_oddities(self):
        with suppress(asyncio.TimeoutError):
            await asyncio.wait_for(self.deformer.over.wait(), 40)
        return self.deformer.oddities

    def do_figures(self):
        return self.deformer.figures

    def do_calls(self):
        sections = {}
        for name, call in CONTRACT.calls.items():
            sections.setdefault(call.section, []).append(name)
        return sections

    def do_delay(self, path, ms, times=1000, **chance):
        for rule in self.delays:
            if rule["path"] == path:
                rule["over"].set()
        self.delays = [rule for rule in self.delays if rule["path"] != path]
        if ms:
            self.delays.append({"path": path, "ms": ms, "times": times, "over": asyncio.Event(), **_dice(**chance)})

    def do_emit(self, event, payload, device_id=None):
        self.server.live.send(self._connections(device_id), event, self.deformed_value(event, payload))

    async def do_ask(self, event, payload, device_id=None):
        """Like emit, but answers how the clients acknowledged it."""
        return [await self.server.live.io.call(event, payload, to=connection.sid)
                for connection in self._connections(device_id)]

    def do_drop(self, device_id=None):
        self.server.live.cut(self._connections(device_id))

    def do_ping(self, every_ms, timeout_ms):
        """For new connections. A stopped process then soon goes unheard."""
        self.server.live.io.eio.ping_interval, self.server.live.io.eio.ping_timeout = every_ms / 1000, timeout_ms / 1000

    def _connections(self, device_id):
        return self.server.live.device(device_id) if device_id else self.server.live.everybody()

    def do_refuse_login(self, on):
        self.refuse_login = on

    def do_business_status(self, business_id, status):
        self.server.store["businesses"].get(business_id)["status"] = status

    def do_edit(self, table, values, match):
        """As if the records had been edited elsewhere."""
        for row in self.server.store[table].all(**match):
            row.update(values)

    def do_add_products(self, business_id, count, batches=0):
        store = self.server.store
        return many_products.add(store, store["businesses"].get(business_id), count, batches)

    def do_add_bills(self, stock_id, count):
        store = self.server.store
        product = store["stock"].get(stock_id)
        shop = store["businesses"].get(product["shop_id"])
        for _ in range(count):
            bill(store, shop, [line(product, 1, 100)], party_id=0, received_amount=100)

    def do_add_parties(self, business_id, count):
        store = self.server.store
        business = store["businesses"].get(business_id)
        for number in range(count):
            add_party(store, business, party_name=f"Party {number:05}", contact_number=f"80000{number:05}")

    def do_fill_restaurant(self, business_id, tables, lines=0, requested=0):
        store = self.server.store
        return add_full_house(store, store["businesses"].get(business_id), tables, lines, requested)

    def do_change_product(self, stock_id, sale_price=None, gst_percent=None):
        row = self.server.store["stock"].get(stock_id)
        if sale_price is not None:
            row["units"][0]["sale_price"] = sale_price
        if gst_percent is not None:
            row["gst_percent"] = f"{gst_percent:.2f}"

    def do_remove_product(self, stock_id):
        remove_stock(self.server.store, self.server.store["stock"].get(stock_id))

    def do_sort_bills_by_date(self, on):
        self.sort_bills_by_date = on

    def do_requests(self):
        return self.requests

    def do_qr_code(self):
        """What the newest sign-in code says, for a test without a camera."""
        return self.server.live.newest_code

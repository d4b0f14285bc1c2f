"""A running server and clients of it."""

import asyncio
import json
import ssl
import sys
import tempfile
import unittest
from pathlib import Path

import aiohttp
import socketio

PROJECT = Path(__file__).parents[2]


def _form(fields):
    """Texts; a file is given as (name, content)."""
    form = aiohttp.MultipartWriter("form-data")
    for key, value in fields.items():
        file = {"filename": value[0]} if isinstance(value, tuple) else {}
        part = form.append(value[1] if file else str(value))
        part.set_content_disposition("form-data", name=key, **file)
    return form


class Device:
    """A client that is signed in, or not yet."""

    def __init__(self, shop):
        self.shop = shop
        self.token = self.user_id = self.device_id = ""
        self.events = asyncio.Queue()

    async def call(self, name, /, **fields):
        """Calls by the contract's name: call("J GET pos_settings", business_id=1). Returns status and body."""
        kind, method, path = name.split(" ", 2)
        if kind == "M":
            sent = {"data": _form(fields)}
        else:
            sent = {"params": fields} if method == "GET" else {"json": fields}
        headers = {"authorization": f"Bearer {self.token}", "product": "2", "accept": "application/json"}
        async with self.shop.http.request(method, f"{self.shop.root}api/{path}", headers=headers, **sent) as response:
            text = await response.text()
            return response.status, json.loads(text) if text.startswith("{") else text

    async def data(self, name, /, **fields):
        """The payload of a call that has to be accepted."""
        _, body = await self.call(name, **fields)
        assert body.get("status") or body.get("success"), body
        return body.get("data")

    async def sign_in(self, mobile_no="9876543210"):
        await self.call("M POST auth/sendotp", country_code="+91", mobile_no=mobile_no)
        _, body = await self.call("M POST auth/verifyotp", country_code="+91", mobile_no=mobile_no, otp="123456",
                                  fcm="not fcm", voip_token="", device_info="A till", appversion="1.0.0",
                                  deviceos="windows", device_id="unknown")
        self.token, self.user_id = body["results"]["token"], body["results"]["id"]
        self.device_id = body["results"]["device_id"]
        return self

    async def connect(self):
        """Opens the live channel. Events arrive in self.events as (name, payload)."""
        http = self.shop.new_http()
        self.shop.addAsyncCleanup(http.close)
        self.live = socketio.AsyncClient(http_session=http, reconnection=False)
        self.live.on("*", lambda name, payload=None: self.events.put_nowait((name, payload)))
        self.live.on("disconnect", lambda: self.events.put_nowait(("disconnect", None)))
        await self.live.connect(self.shop.root, auth={"token": self.token}, transports=["websocket"])
        self.shop.addAsyncCleanup(self.live.disconnect)
        return self

    async def join(self):
        await self.connect()
        answer = await self.live.call("check_login", {"id": self.user_id, "product": "2", "token": self.token})
        await self.live.call("joinself", {"id": self.user_id, "clientType": "app", "deviceId": self.device_id,
                                          "isPrimary": False})
        return answer

    async def event(self):
        return await asyncio.wait_for(self.events.get(), 10)


class RunningServer:
    """The server as a program of its own, over the data in `folder`."""

    options = ["--test"]
    log = asyncio.subprocess.PIPE

    async def start(self):
        self.server = await asyncio.create_subprocess_exec(
            sys.executable, "-m", "devserver", "--data", self.folder, "--with-parent", *self.options, cwd=PROJECT,
            stdin=asyncio.subprocess.PIPE, stdout=asyncio.subprocess.PIPE, stderr=self.log)
        ready = json.loads(await self.server.stdout.readline())
        self.root = ready["root"]
        self.ca = ready["ca"]
        self.http = self.new_http()

    def new_http(self):
        tls = ssl.create_default_context(cafile=self.ca)
        return aiohttp.ClientSession(connector=aiohttp.TCPConnector(ssl=tls))

    async def control(self, do, **order):
        async with self.http.post(self.root + "test/control", json={"do": do, **order}) as response:
            assert response.status == 200, await response.text()
            return (await response.json())["data"]


class ShopTest(RunningServer, unittest.IsolatedAsyncioTestCase):
    """Each test has a server of its own, with the start data."""

    options = ["--memory", "--test"]

    async def asyncSetUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.folder = folder.name
        await self.start()

    async def start(self):
        await super().start()
        self.addAsyncCleanup(self.stop)

    async def stop(self):
        """Ends the server as a closed parent does, and returns what it logged."""
        await self.http.close()
        if self.server.returncode is None:
            _, self.logged = await self.server.communicate(b"")  # closes its input
            self.logged = self.logged.decode()
            self.assertEqual(self.server.returncode, 0)
            self.assertNotIn("Traceback", self.logged)
        return self.logged

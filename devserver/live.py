"""The live channel: connections, who is behind them, and sending to them.

An area registers what it does with an event:

    @event("sku:generate")
    def generate(connection, payload):
        return {"status": True, "sku": "SKU-000123"}  # the acknowledgement
"""

import asyncio
import logging
from collections import defaultdict
from dataclasses import dataclass

import socketio

log = logging.getLogger("devserver")
HANDLERS = defaultdict(list)


def event(name):
    def register(run):
        HANDLERS[name].append(run)
        return run
    return register


@dataclass(eq=False)
class Connection:
    live: "LiveChannel"
    sid: str
    transport: asyncio.Transport
    user_id: int = None  # known after check_login
    device_id: int = None
    joined: bool = False

    @property
    def store(self):
        return self.live.server.store

    def send(self, event, payload):
        self.live.send([self], event, payload)

    def forget(self):
        """Whoever was signed in here is so no more."""
        self.user_id = self.device_id = None
        self.joined = False


class LiveChannel:
    def __init__(self, server, app):
        self.server = server
        self.connections = {}
        self.newest_code = None
        self._sending = set()
        self._left = asyncio.Event()
        self.io = socketio.AsyncServer(async_mode="aiohttp", transports=["websocket"], cors_allowed_origins="*")
        self.io.attach(app)
        self.io.on("connect", self._connected)
        self.io.on("disconnect", self._disconnected)
        self.io.on("*", self._received)

    def everybody(self):
        return list(self.connections.values())

    def account(self, user_id):
        return [c for c in self.connections.values() if c.joined and c.user_id == user_id]

    def device(self, device_id):
        return [c for c in self.connections.values() if c.device_id == int(device_id)]

    def send(self, connections, event, payload):
        for connection in connections:
            task = asyncio.ensure_future(self.io.emit(event, payload, to=connection.sid))
            self._sending.add(task)
            task.add_done_callback(self._sending.discard)

    def cut(self, connections):
        """As when the network goes away: without a farewell."""
        for connection in connections:
            connection.transport.abort()

    async def _connected(self, sid, environ, auth=None):
        self.connections[sid] = Connection(self, sid, environ["aiohttp.request"].transport)
        self.server.controls.record_connection(auth)

    async def _disconnected(self, sid):
        self._run("disconnect", self.connections.pop(sid), {})
        self._left.set()

    async def empty(self):
        """Leaving still needs the store."""
        while self.connections:
            self._left.clear()
            await self._left.wait()

    async def _received(self, name, sid, payload=None, *_):
        log.info("event %s", name if name in HANDLERS else "(unknown)")
        ordered = self.server.controls.ordered_answer(name)
        answer = ordered or self._run(name, self.connections[sid], payload if isinstance(payload, dict) else {})
        answer = self.server.controls.deformed_value(name, answer)
        await self.server.controls.wait(name, matches=str.__eq__)  # a pattern is meant for calls
        return answer

    def _run(self, name, connection, payload):
        try:
            with self.server.store.transaction():
                answers = [run(connection, payload) for run in HANDLERS.get(name, [])]
            return answers[0] if answers and answers[0] else {}
        except Exception:
            log.exception("event %s failed", name)
            return {"status": False, "message": "Internal Server Error"}

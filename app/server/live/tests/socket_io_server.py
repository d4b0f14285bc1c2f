"""A Socket.IO server for tests of the client: pings every so many seconds, and prints its port."""

import asyncio
import sys

import socketio
from aiohttp import web

pings = float(sys.argv[1])
io = socketio.AsyncServer(async_mode="aiohttp", transports=["websocket"], ping_interval=pings, ping_timeout=pings,
                          max_http_buffer_size=10_000_000)


@io.event
async def connect(sid, environ, auth):
    await io.emit("welcome", auth, to=sid)


@io.event
async def echo(sid, payload):
    return payload


@io.event
async def echo_late(sid, payload):
    await asyncio.sleep(5 * pings)
    return payload


@io.event
async def ask_back(sid, payload):
    """Answers only after the client has acknowledged a question of the server."""
    asyncio.ensure_future(question(sid, payload))


async def question(sid, payload):
    await io.call("question", payload, to=sid)
    await io.emit("acknowledged", payload, to=sid)


@io.event
async def send_away(sid, payload):
    await io.disconnect(sid)


async def main():
    app = web.Application()
    io.attach(app)
    runner = web.AppRunner(app)
    await runner.setup()
    await web.TCPSite(runner, "127.0.0.1", 0).start()
    print(runner.addresses[0][1], flush=True)
    await asyncio.Event().wait()


asyncio.run(main())

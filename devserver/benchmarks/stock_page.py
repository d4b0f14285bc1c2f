"""What a call costs in a shop of 100,000 products with batches, as a ratio to one of 1,000. None may be above 2.

    /usr/bin/python3 -m devserver.benchmarks.stock_page
"""

import asyncio
import itertools
import ssl
import tempfile
import time
from contextlib import AsyncExitStack
from types import SimpleNamespace

import aiohttp

from devserver.server import Server
from devserver.start_data import many_products
from devserver.tests.shop import Device

SMALL, LARGE, PAGE = 1_000, 100_000, 1_000
PHARMACY, PHARMACIST = 4, "9123456780"  # has no products in the start data
ROUNDS = 9


async def open_till(cleanup, products):
    """The shop lies in a file, and replies are not checked: that would hide the store's share."""
    server = Server(cleanup.enter_context(tempfile.TemporaryDirectory()))
    with server.store.transaction():
        many_products.add(server.store, server.store["businesses"].get(PHARMACY), products, batches=2)
    root = await server.start()
    cleanup.push_async_callback(server.stop)
    connector = aiohttp.TCPConnector(ssl=ssl.create_default_context(cafile=server.ca))
    http = await cleanup.enter_async_context(aiohttp.ClientSession(connector=connector))
    return await Device(SimpleNamespace(http=http, root=root)).sign_in(PHARMACIST)


async def page(till, number):
    _, body = await till.call("J GET product/stock/list", shop_id=PHARMACY, page=number, limit=PAGE)
    assert len(body["data"]["data"]) == PAGE


async def change(till, numbers=itertools.count()):
    _, body = await till.call("J POST invoice-settings/upsert", bussiness_id=PHARMACY, sign_label=str(next(numbers)))
    assert body["success"]


async def seconds(call):
    start = time.perf_counter()
    await call
    return time.perf_counter() - start


async def main():
    async with AsyncExitStack() as cleanup:
        tills = {products: await open_till(cleanup, products) for products in (SMALL, LARGE)}
        for what, call in {
            "first stock page": lambda products: page(tills[products], 1),
            "last stock page": lambda products: page(tills[products], products // PAGE),
            "a change": lambda products: change(tills[products]),
        }.items():
            # In turns, and the best of each, so that other work on the machine falls on neither.
            small, large = zip(*[(await seconds(call(SMALL)), await seconds(call(LARGE))) for _ in range(ROUNDS)])
            print(f"stand-in, {what}, 100,000 to 1,000 products: {min(large) / min(small):.2f}")


if __name__ == "__main__":
    asyncio.run(main())

"""Puts the parts together and listens."""

import fcntl
import importlib
import logging
import pkgutil
import ssl
from pathlib import Path

from aiohttp import web

from . import areas, map_tiles, pages, start_data
from .calls import Api
from .certificates import certificate
from .live import LiveChannel
from .pictures import Pictures
from .shop_file import open_shop
from .speech import Paraphrase, Speech
from .test_controls import TestControls

log = logging.getLogger("devserver")

for module in pkgutil.iter_modules(areas.__path__):
    importlib.import_module(f"{areas.__name__}.{module.name}")


class Server:
    def __init__(self, folder, in_memory=False, for_tests=False, certificate_kind="valid", full_shop=False,
                 paraphrase=False):
        folder = Path(folder).absolute()
        self.ca, chain, key = certificate(folder, certificate_kind)
        self.tls = ssl.create_default_context(ssl.Purpose.CLIENT_AUTH)
        self.tls.load_cert_chain(chain, key)
        if not in_memory:
            self.lock = open(folder / "shop.lock", "w")
            fcntl.flock(self.lock, fcntl.LOCK_EX | fcntl.LOCK_NB)  # two servers would overwrite each other's data
        self.speech = Paraphrase() if paraphrase else Speech()
        fill = start_data.fill_full_shop if full_shop else start_data.fill
        self.fill = start_data.with_bare_goods(fill) if paraphrase else fill
        self.store = open_shop(None if in_memory else folder, self.fill)
        self.pictures = Pictures(folder / "uploads")
        self.controls = TestControls(self, for_tests)
        self.app = web.Application(middlewares=[_log], client_max_size=50 * 1024 * 1024)
        self.live = LiveChannel(self, self.app)
        self.app.router.add_route("*", "/api/{path:.*}", Api(self).answer)
        self.app.router.add_get("/uploads/{area}/{name}", self.pictures.answer)
        self.app.router.add_get(f"/{{page:{'|'.join(pages.PAGES)}}}", pages.answer)
        self.app.router.add_get(map_tiles.ROUTE, map_tiles.answer)
        if for_tests:
            self.app.router.add_post("/test/control", self.controls.answer)

    async def start(self, port=0):
        """Returns the address of the server."""
        self.runner = web.AppRunner(self.app, access_log=None)
        await self.runner.setup()
        site = web.TCPSite(self.runner, "127.0.0.1", port, ssl_context=self.tls, shutdown_timeout=0.5)
        await site.start()
        self.root = f"https://localhost:{self.runner.addresses[0][1]}/"
        return self.root

    async def stop(self):
        await self.runner.cleanup()
        await self.live.empty()
        self.store.close()


@web.middleware
async def _log(http, handler):
    """Method, path and status; never what was sent."""
    status = 500
    try:
        response = await handler(http)
        status = response.status
        return response
    except web.HTTPException as answer:
        status = answer.status
        raise
    finally:
        log.info("%s %s %s", http.method, http.rel_url.raw_path, status)

"""Starts the server: python3 -m devserver --data FOLDER"""

import argparse
import asyncio
import json
import logging
import os
import signal
import sys
import threading
from pathlib import Path

from . import map_tiles, pages
from .certificates import KINDS
from .server import Server
from .shop_file import UnreadableShop


def options():
    parser = argparse.ArgumentParser(prog="devserver", description="A server to try and test Quorvan against.")
    parser.add_argument("--data", required=True, metavar="FOLDER", help="where data, uploads and certificates lie")
    parser.add_argument("--port", type=int, default=0, help="0 takes a free one")
    parser.add_argument("--memory", action="store_true", help="start with the start data and keep nothing")
    parser.add_argument("--full-shop", action="store_true", help="begin with a shop in full swing")
    parser.add_argument("--test", action="store_true", help="allow the test controls, and check every reply")
    parser.add_argument("--paraphrase", action="store_true", help="say the same in other words, as other servers may")
    parser.add_argument("--certificate", choices=KINDS, default="valid", help="a bad one is for tests of the client")
    parser.add_argument("--with-parent", action="store_true", help="end when standard input is closed")
    return parser.parse_args()


def wait_for_end_of_input(then):
    while os.read(sys.stdin.fileno(), 4096):
        pass
    then()


async def main(given):
    loop, ended = asyncio.get_running_loop(), asyncio.Event()
    for number in (signal.SIGTERM, signal.SIGINT):
        loop.add_signal_handler(number, ended.set)
    if given.with_parent:
        end = lambda: loop.call_soon_threadsafe(ended.set)
        threading.Thread(target=wait_for_end_of_input, args=[end], daemon=True).start()
    try:
        server = Server(given.data, given.memory, given.test, given.certificate, given.full_shop,
                        given.paraphrase)
    except BlockingIOError:
        sys.exit(f"Another server is using the data in {given.data}")
    except UnreadableShop as error:
        sys.exit(f"{error}. Move it away to begin with a fresh shop.")
    root = await server.start(given.port)
    settings = Path(given.data, "client.json.new")  # a till that starts now reads the old one, or all of this
    settings.write_text(
        json.dumps({"serverRoot": root, "extraCertificateAuthority": "ca.pem", "printerScanAddress": "127.0.90.1",
                    "operatorIds": "1", **pages.settings(root), **map_tiles.settings(root)}),
        "utf-8")
    settings.replace(Path(given.data, "client.json"))
    print(json.dumps({"root": root, "ca": str(server.ca), "pages": pages.settings(root)}), flush=True)
    await ended.wait()
    await server.stop()


logging.basicConfig(level=logging.WARNING, format="%(message)s", stream=sys.stderr)
logging.getLogger("devserver").setLevel(logging.INFO)
asyncio.run(main(options()))

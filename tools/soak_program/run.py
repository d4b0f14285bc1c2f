"""Two tills sell, collect and serve while their server has bad days. In the end their books are held against its data."""

import argparse
import asyncio
import json
import random
import sys
import tempfile
import time
from collections import Counter
from contextlib import suppress
from pathlib import Path

from .book import faults
from .shop import Shop

HANGS = 180  # seconds after the last bill has begun


def options():
    parser = argparse.ArgumentParser(prog="tools/soak", description=__doc__)
    parser.add_argument("--till", required=True, help=argparse.SUPPRESS)
    parser.add_argument("--bills", type=int, default=200)
    parser.add_argument("--seconds", type=int, default=3600, help="after which no further bill is begun")
    parser.add_argument("--seed", type=int, default=random.randrange(10**6), help="draws the same work and mishaps again")
    parser.add_argument("--folder", help="a new one, for the server's data, the books and the logs")
    parser.add_argument("--paraphrase", action="store_true", help="with a server that says the same in other words")
    parser.add_argument("--send-twice", action="store_true", help="begin with a fault that has to be noticed")
    return parser.parse_args()


async def work(given, folder, number):
    """A till's book, and what became of the till."""
    errors, book = folder / f"till-{number}.log", folder / f"till-{number}.book"
    with open(errors, "w") as log, open(book, "w") as written:
        till = await asyncio.create_subprocess_exec(
            given.till, "--settings", folder / "client.json", "--number", str(number), "--seed", str(given.seed),
            "--bills", str(given.bills // 2), "--seconds", str(given.seconds),
            *["--send-twice"] * given.send_twice, stdout=written, stderr=log)
    try:
        await asyncio.wait_for(till.wait(), given.seconds + HANGS)
    except asyncio.TimeoutError:
        return book, [f"till {number} hangs"]
    finally:
        with suppress(ProcessLookupError):
            till.kill()
    last_words = "\n".join(errors.read_text("utf-8", "replace").splitlines()[-40:])
    return book, [f"till {number} ended with {till.returncode}:\n{last_words}"] if till.returncode else []


async def soak(given, folder):
    shop, over = Shop(folder, random.Random(given.seed), ["--paraphrase"] * given.paraphrase), asyncio.Event()
    await shop.start()
    bad_days = asyncio.create_task(shop.have_bad_days(over))
    tills = await asyncio.gather(*(work(given, folder, number) for number in (1, 2)))
    over.set()
    await bad_days
    book = [json.loads(line) for path, _ in tills for line in path.read_text("utf-8").splitlines()]
    stored = [item async for item in shop.everything() if str(item[1]).startswith("till ")]
    await shop.kill()
    return shop.falls, book, stored, faults(book, stored) + [fault for _, ends in tills for fault in ends]


def main():
    given, began = options(), time.monotonic()
    with tempfile.TemporaryDirectory() as forgotten:
        folder = Path(given.folder or Path(forgotten, "soak")).absolute()
        folder.mkdir()
        falls, book, stored, wrong = asyncio.run(soak(given, folder))
    print(f"seed {given.seed}: {time.monotonic() - began:.0f} s, the server was killed {falls} times")
    copies = Counter(what for what, *_ in stored)
    for what in ("bill", "payment", "ticket"):
        told = Counter(deed["told"] for deed in book if deed["what"] == what)
        repeats = sum(deed["repeats"] for deed in book if deed["what"] == what)
        print(f"{what}s: told {told['saved']} saved, {told['refused']} refused, {told['doubtful']} doubtful; "
              f"{repeats} repeats agreed to; {copies[what]} stored")
    print(*(f"FAULT: {fault}" for fault in wrong), f"{len(wrong)} faults", sep="\n")
    sys.exit(bool(wrong))


main()

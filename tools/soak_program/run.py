"""Two tills sell, collect and serve while their server has bad days and their power goes.

In the end the books of their users are held against its data.
"""

import argparse
import asyncio
import json
import random
import shutil
import signal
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
    parser = argparse.ArgumentParser(prog="tools/soak", description=__doc__.splitlines()[0])
    parser.add_argument("--till", required=True, help=argparse.SUPPRESS)
    parser.add_argument("--bills", type=int, default=200)
    parser.add_argument("--power-cuts", type=int, help="so often a till is killed; else once in 15 bills")
    parser.add_argument("--seconds", type=int, default=3600, help="after which no further bill is begun")
    parser.add_argument("--seed", type=int, default=random.randrange(10**6), help="draws the same again")
    parser.add_argument("--folder", help="for the server's data, the books and the logs; else they are kept for faults")
    parser.add_argument("--paraphrase", action="store_true", help="with a server that says the same in other words")
    parser.add_argument("--send-twice", action="store_true", help="begin with a fault that has to be noticed")
    given = parser.parse_args()
    if given.power_cuts is None:
        given.power_cuts = given.bills // 15
    return given


async def live(given, folder, number, *options):
    """A till, until its work is done or its power goes. Gives how it ended."""
    with open(folder / f"till-{number}.log", "a") as log:
        till = await asyncio.create_subprocess_exec(
            given.till, "--settings", folder / "client.json", "--folder", folder / f"till-{number}",
            "--book", folder / f"till-{number}.book", "--number", str(number), "--seed", str(given.seed),
            "--bills", str(given.bills // 2), *["--send-twice"] * given.send_twice, *options, stdout=log, stderr=log)
    try:
        return await till.wait()
    finally:
        with suppress(ProcessLookupError):
            till.kill()


async def work(given, folder, number):
    """How often a till lost its power, and what else became of it."""
    dice, end = random.Random(f"{given.seed}, {number}"), time.monotonic() + given.seconds
    cuts = sorted(dice.choices(range(1, given.bills // 2 + 1), k=(given.power_cuts + number - 1) // 2))
    for life, cut in enumerate([*cuts, 0]):
        left = max(0, int(end - time.monotonic()))
        till = live(given, folder, number, "--life", str(life), "--power-cut", str(cut), "--seconds", str(left))
        try:
            code = await asyncio.wait_for(till, left + HANGS)
        except asyncio.TimeoutError:
            return life, [f"till {number} hangs"]
        if not cut or code != -signal.SIGKILL:
            break
    last_words = "\n".join((folder / f"till-{number}.log").read_text("utf-8", "replace").splitlines()[-40:])
    return life, [f"till {number} ended with {code}:\n{last_words}"] if code else []


def read(book):
    """The last line about each deed, and what the program told of earlier lives."""
    lines = [json.loads(line) for line in book.read_text("utf-8").splitlines()]
    deeds = {(line["what"], line["mark"]): line for line in lines if "what" in line}
    return list(deeds.values()), [line["news"] for line in lines if "news" in line]


async def soak(given, folder):
    shop, over = Shop(folder, random.Random(given.seed), ["--paraphrase"] * given.paraphrase), asyncio.Event()
    await shop.start()
    bad_days = asyncio.create_task(shop.have_bad_days(over))
    tills = await asyncio.gather(*(work(given, folder, number) for number in (1, 2)))
    over.set()
    await bad_days
    books = [read(folder / f"till-{number}.book") for number in (1, 2)]
    stored = [item async for item in shop.everything() if str(item[1]).startswith("till ")]
    await shop.kill()
    book, news = ([line for lines in part for line in lines] for part in zip(*books))
    wrong = faults(book, stored) + [fault for _, ends in tills for fault in ends]
    return shop.falls, sum(cuts for cuts, _ in tills), book, news, stored, wrong


def main():
    given, began = options(), time.monotonic()
    folder = Path(given.folder or Path(tempfile.mkdtemp(), "soak")).absolute()
    folder.mkdir()
    falls, cuts, book, news, stored, wrong = asyncio.run(soak(given, folder))
    print(f"seed {given.seed}: {time.monotonic() - began:.0f} s; killed: the server {falls} times, a till {cuts} times")
    print(f"after that, a till told {len(news)} times what had become of a bill or payment")
    copies = Counter(what for what, *_ in stored)
    for what in ("bill", "payment", "ticket"):
        told = Counter(deed["told"] for deed in book if deed["what"] == what)
        repeats = sum(deed["repeats"] for deed in book if deed["what"] == what)
        print(f"{what}s: told {told['saved']} saved, {told['refused']} refused, {told['doubtful']} doubtful; "
              f"{repeats} repeats agreed to; {copies[what]} stored")
    print(*(f"FAULT: {fault}" for fault in wrong), f"{len(wrong)} faults", sep="\n")
    if wrong and not given.send_twice:
        print(f"the server's data, the books and the logs: {folder}")
    elif not given.folder:
        shutil.rmtree(folder.parent)
    sys.exit(bool(wrong))


main()

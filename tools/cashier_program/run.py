"""Serves customers by random in the real window, and holds their bills against what they wanted."""

import argparse
import random
import re
import subprocess
import sys
import tempfile
from collections import Counter
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

from .customers import Customers

ROUND = 10  # customers, before the till is started anew
LAST_DEED = re.compile(r"\w+: ")  # of a customer


def options():
    parser = argparse.ArgumentParser(prog="tools/cashier", description=__doc__)
    parser.add_argument("--program", required=True, help=argparse.SUPPRESS)
    parser.add_argument("list", nargs="?", type=Path, help="a file of deeds, to be done in place of random ones")
    parser.add_argument("--customers", type=int, default=100)
    parser.add_argument("--seed", type=int, default=random.randrange(10**6), help="draws the same again")
    parser.add_argument("--blind", action="store_true", help="by keys and scans alone, on a line that fails")
    parser.add_argument("--tills", type=int, default=1, help="so many at once")
    parser.add_argument("--shorten", action="store_true", help="leave out deeds while the difference stays")
    return parser.parse_args()


def play(program, deeds):
    """What the cashier tells: a line for each deed, and then for each customer."""
    with tempfile.NamedTemporaryFile("w", encoding="utf-8") as file:
        file.write("\n".join(deeds))
        file.flush()
        run = subprocess.run([program, file.name], capture_output=True, text=True, errors="replace")
    story = run.stdout.splitlines()
    return story if run.returncode in (0, 1) else [*story, f"WRONG: it ended with {run.returncode}: {run.stderr[-4000:]}"]


def is_wrong(story):
    return any(line.startswith("WRONG: ") for line in story)


def needed(parts, is_enough):
    for part in reversed(parts):
        fewer = [other for other in parts if other is not part]
        parts = fewer if is_enough(sum(fewer, [])) else parts
    return sum(parts, [])


def shortened(program, deeds):
    """The customers, and then the deeds, without whom there is no difference."""
    def is_enough(some):
        story = play(program, [shop, *some])
        return is_wrong(story) and not any("(nothing to click" in line for line in story)

    shop, customers = deeds[0], [[]]
    for deed in deeds[1:]:
        customers[-1].append(deed)
        if LAST_DEED.match(deed):
            customers.append([])
    return [shop, *needed([[deed] for deed in needed(customers, is_enough)], is_enough)]


def serve(given, name, deeds):
    """The lines about the customers. Of a difference it tells the deeds for that customer and the one before."""
    story = play(given.program, deeds)
    if given.shorten and is_wrong(story):
        story = play(given.program, shortened(given.program, deeds))
    customers = [line for line in story if line.startswith(("right: ", "TOLD: ", "WRONG: "))]
    if not given.list and not is_wrong(story):
        story = [f"{len(customers)} customers are served", *(line for line in customers if line.startswith("TOLD: "))]
    elif not given.list:
        ends = [0, 0, *(number for number, line in enumerate(story, 1) if LAST_DEED.match(line)), len(story)]
        story = sum(([*story[ends[number]:ends[min(number + 2, len(ends) - 1)]], line]
                     for number, line in enumerate(customers) if line.startswith("WRONG: ")), [])
    print(f"{name}: {deeds[0]}", *story, sep="\n  ", flush=True)
    return customers


def words_in(line):
    """What a customer's cashier was told. What stands in brackets is his own complaint."""
    words = re.sub(r"\d+", "N", line.partition("; told: ")[2]).split(" | ")
    return [word for word in words if word and not word.startswith("(")]


def main():
    given = options()
    if given.list:
        rounds = [(given.list.name, given.list.read_text("utf-8").splitlines())]
    else:
        seeds = range(given.seed, given.seed + -(-given.customers // ROUND))
        rounds = [(f"seed {seed}", Customers(seed, given.blind).draw(ROUND)) for seed in seeds]
    with ThreadPoolExecutor(given.tills) as tills:
        customers = sum(tills.map(lambda round: serve(given, *round), rounds), [])
    told = [words_in(line) for line in customers]
    for words, times in Counter(sum(told, [])).most_common():
        print(f"{100 * times / len(customers):6.1f} of 100 were told: {words}")
    counts = Counter(line.partition(": ")[0] for line in customers)
    print(f"{len(customers)} customers, {counts['WRONG']} silent and {counts['TOLD']} told differences")
    sys.exit(bool(counts["WRONG"]))


main()

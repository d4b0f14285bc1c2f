"""Draws customers with what they want, and the deeds by which a hand gets that onto their bills."""

import random
import re
from pathlib import Path
from typing import NamedTuple


class Good(NamedTuple):
    name: str
    code: str
    search: str
    unit: str
    taken: str
    most: str


def table(name):
    """The rows of a text file, whose columns lie two blanks apart."""
    lines = Path(__file__).with_name(name).read_text("utf-8").splitlines()
    return [re.split(r"\s{2,}", line) for line in lines if not line.startswith("#")]


GOODS = [Good(*row) for row in table("goods")]
ROADS = [(what.split(), deeds) for what, deeds in table("roads")]
ERRANDS = {"purchase": ["plain", "packed", "batches"], "return": ["plain"], "table": ["dish", "whole"]}  # for what


def roads(what):
    return [deeds for kinds, deeds in ROADS if what in kinds]


def in_narrow_window(deed):
    """There the list of products lies over the bill."""
    entry, _, steps = deed.partition(": ")
    if not steps.startswith("type "):
        return deed
    steps = steps.split("; ")
    seen = next((number for number, step in enumerate(steps) if "on the bill" in step), len(steps))
    return f"{entry}: " + "; ".join(["click Add items", *steps[:seen], "click Add to Bill", *steps[seen:]])


class Customers:
    """Any deed may be left out: the others still make the baskets that the book says."""

    def __init__(self, seed, is_blind=False):
        self.dice = random.Random(seed)
        self.is_blind = is_blind  # no hand waits for the screen, and the line fails
        self.is_restaurant = self.happens(10) and not is_blind
        self.is_wide = self.is_restaurant or is_blind or self.happens(75)
        self.asks, self.taps = self.happens(25), self.happens(20)
        self.pieces = 0  # that have been sold
        self.last, self.is_in_sheet = "", False  # the last step, and where it has left the hand
        terms = {"restaurant": int(self.is_restaurant), "width": 1280 if self.is_wide else 400,
                 "delay": self.pick(0, 50, 300), "save": self.pick(0, 0, 1500), "asks": int(self.asks),
                 "cold": self.pick(0, 0, 0, 3000), "pace": self.pick(60, 80, 120)}
        if is_blind:
            terms |= {"failing": self.pick(20, 40, 60), "dice": seed}
        self.deeds = ["shop: " + "; ".join(f"{name} {value}" for name, value in terms.items() if value)]

    def happens(self, percent):
        return self.dice.randrange(100) < percent

    def pick(self, *choices):
        return self.dice.choice(choices)

    def draw(self, count):
        for _ in range(count):
            if self.is_blind:
                self.sell_blind()
            elif self.is_restaurant:
                self.run("table")
            elif self.happens(10):
                self.run(self.pick("purchase", "return"))
            else:
                self.sell()
        if self.is_blind:
            self.write("-: finish")
        return self.deeds

    def want(self, ways):
        wanted = self.dice.sample([good for good in GOODS if good.taken in ways], self.dice.randint(1, 4))
        if self.is_restaurant:
            return wanted
        return list({good.code: good for good in wanted}.values())  # a bill has each in one unit

    def run(self, errand):
        wanted = self.want(ERRANDS[errand])
        for deed in self.fill(self.pick(*roads(errand)), wanted[0]).split(" / "):
            if deed != "GOODS":
                self.write(deed)
                continue
            for good in wanted:
                self.take(good, only_scans=errand == "purchase")

    def sell(self):
        ways = ["plain", "service", "loose", "packed", "batches", "unknown"] + ["pieces"] * (self.pieces < 4)
        wanted = self.want(ways)
        while wanted[0].taken == "unknown":  # nobody pays for nothing
            wanted = self.want(ways)
        begins = not self.deeds[-1].startswith("sale: ") or self.happens(50)
        if begins:
            self.write("-: press F2")
        between = filter(self.can_reach, self.dice.sample(roads("between"), len(roads("between"))))  # each once
        for good in wanted:
            self.take(good, only_scans=not begins and good is wanted[0])  # which opens the next sale
            if good.taken == "plain" and self.happens(12):
                self.write(self.fill(self.pick(*roads("again")), good))
            if self.happens(12):
                self.write(next(between))
        self.pay()

    def sell_blind(self):
        """Half of them on account."""
        is_known = self.happens(50)
        self.write("-: press F2")
        if is_known:
            self.write("party=2: press Tab; press Tab; press Return; type imran; press Return")
        for good in self.want(["plain", "service", "loose", "batches"] + ["pieces"] * (self.pieces < 4)):
            self.take(good, only_scans=False)
        self.write("sale: press F9" + "; press Return; press Return" * (self.asks and not is_known))
        if self.happens(8):
            self.write("-: look")

    def can_reach(self, deed):
        """In a narrow window the list of products is shut, and what is typed needs it."""
        if self.is_blind and re.search("click|see", deed):
            return False
        return self.is_wide or not ("in the list" in deed or re.match("-: (scan GOOD; )?type", deed))

    def take(self, good, only_scans):
        count = min(int(good.most), self.pick(1, 1, 1, 2, 2, 3, 4, 6, 12, 24))
        if good.taken == "loose":
            count = self.pick(100, 250, 500, 1500)
        self.pieces += good.taken == "pieces"
        ways = [way for way in roads(good.taken) if self.can_reach(way) and (": scan" in way or not only_scans)
                and (count <= 4 or not way.startswith("each"))]
        deeds = self.fill(self.pick(*ways), good, count)
        if count == 1 and good.taken == "plain" and self.happens(70):
            deeds = re.sub("(scan .*|press Return); type 1(; press Return)?", r"\1", deeds)
        each = deeds.startswith("each ")
        for deed in deeds.removeprefix("each ").split(" / ") * (count if each else 1):
            self.write(deed if self.is_wide else in_narrow_window(deed))
        self.is_in_sheet = good.taken == "batches" and self.last.startswith("type ")

    def fill(self, road, good, count=0):
        for name, value in {"GOOD": good.name, "CODE": good.code.lower(), "NAME": good.search,
                            "UNIT": good.unit, "COUNT": count, "MORE": count + 1, "PIECE": f"PC3L2600{self.pieces}",
                            "NEW": f"SN{len(self.deeds)}"}.items():
            road = re.sub(rf"\b{name}\b", str(value), road)
        return road

    def pay(self):
        is_known, by_upi, is_unanswered = self.happens(6), self.happens(6), self.happens(4)
        by_upi = by_upi and not is_known  # who owes all
        if is_known:
            self.write("party=2: click Change; type imran; press Return")
        if by_upi:
            self.write("-: click Cash; click UPI")
        steps = ["no answer"] * is_unanswered + ["press F9" if self.happens(80) else "click Save*"]
        if self.asks and not is_known:
            steps += ["press Return", "press Return"]
        if by_upi:
            steps.append("click Payment Confirm")
        if is_unanswered or self.happens(25):
            steps.append("finish")
        self.write("sale: " + "; ".join(steps))

    def write(self, deed):
        """Adds the pauses, and what an honest hand does between."""
        entry, _, steps = deed.partition(": ")
        steps = steps.split("; ")
        types, clicks = steps[0].startswith("type "), steps[0].startswith("click ")
        if types and self.last.startswith("type ") or clicks and self.is_in_sheet:
            steps.insert(0, "press Return")
        self.is_in_sheet = False
        timed = "; ".join(f"{self.pause(step, step is steps[0])} {step}" for step in steps)
        self.deeds.append(f"{entry}: {timed.replace(' click ', ' tap ') if self.taps else timed}")

    def pause(self, step, is_first):
        """The hand has to get to the mouse, or from there or the scanner to the keys, and reads what it waited for."""
        is_click, last = step.startswith("click "), self.last
        if step not in ("news", "look"):
            self.last = step
        pause = self.pick(0, 0, 40, 150, 400)
        if is_first or is_click:
            pause = 2000 if self.happens(4) else self.pick(0, 0, 0, 100, 200, 300, 400, 1000)
        least = (500 if last.startswith("see ") else 250 if is_click else
                 100 if last.startswith(("scan ", "click ")) else 0)
        return max(pause, least)

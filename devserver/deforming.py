"""Makes odd replies of sound ones, to try how forgivingly the client reads them."""

import json
import re
from fnmatch import fnmatchcase
from random import Random

MISSING = object()
VALUES = {
    "absent": [None, MISSING],
    # None can be read as an amount or a date, and none shows a digit: a client that shows one has made it up.
    "senseless": [True, False, [], {}, [None], {"id": None}, [[]], "", " ", "NaN", "Infinity", "null",
                  "<b>bold</b><img src='x.png'><a href='//x'>link</a>", "\0\x1b[A\a\r\n\t\x7f\ufeff",
                  "\u202eesrever\u2066", "\ud800", "%s%n{}", "very long " * 10_000, "W" * 100_000],
    "figures": [0, -1, -0.004, 0.1, 1e15, -1e300, 2**31, 2**53 + 1, 5e-324, "-7", "1e9", "00012", "٣", "1,234.50"],
}
BODIES = ["", "[]", "{}", "null", '"text"', "true", "{", "\0", "<html><body>Sign in to this network</body></html>"]


class Deformer:
    """Waits for the next answer to one call or event."""

    def __init__(self):
        self.call, self.oddities, self.figures = None, [], []

    def order(self, call, seed, kind):
        self.call, self.seed, self.kind, self.oddities = re.sub("{.*?}", "*", call), seed, kind, []

    def awaits(self, call):
        return self.call and fnmatchcase(call, self.call)

    def text(self, sound):
        self.call = None
        self.figures = sorted({float(figure) for figure in re.findall(r"(?<=\")?-?\d+(?:\.\d+)?", json.dumps(sound))})
        odd, self.oddities = deformed(sound, self.seed, self.kind)
        return odd

    def value(self, sound):
        """The same for the live channel, over which go values. What is no JSON is a text there."""
        odd = self.text(sound)
        try:
            return json.loads(odd)
        except ValueError:
            return odd


def deformed(sound, seed, kind):
    """The text of an odd reply, and what is odd about it. The same seed deforms the same reply the same way."""
    random = Random(seed)
    places = list(_places(sound, ""))
    if random.random() < 0.1 or not places:
        body = random.choice(BODIES)
        return body, [f"the whole is {body!r}"]

    if random.random() < 0.2:  # many values at once
        chosen = [place for place in places if not isinstance(place[0][place[1]], (dict, list))
                  and random.random() < 0.2] or places[:1]
    else:  # one field, in some or all of the records
        figures = [place for place in places if re.fullmatch(r"-?\d+(\.\d+)?", str(place[0][place[1]]))]
        name = random.choice(sorted({_name(place) for place in random.choice([places, figures or places])}))
        share = random.choice([0, 0.5, 1])
        chosen = [place for place in places if _name(place) == name and random.random() < share]
        chosen = chosen or [random.choice([place for place in places if _name(place) == name])]

    oddities = []
    for holder, key, way in chosen:
        value = random.choice(VALUES[kind])
        if value is MISSING and isinstance(holder, dict):
            del holder[key]
            oddities.append(f"{way} is missing")
        else:
            holder[key] = None if value is MISSING else value
            oddities.append(f"{way} is {json.dumps(holder[key])[:60]}")
    return json.dumps(sound), oddities


def _places(sound, way):
    """Each value below the reply, with what holds it. Flags and words count only where there is nothing else."""
    words = {"status", "success", "message", "msg"} if not way and isinstance(sound, dict) else set()
    for key, value in list(sound.items() if isinstance(sound, dict) else enumerate(sound)):
        place = f"{way}[{key}]" if isinstance(sound, list) else f"{way}.{key}".lstrip(".")
        if key not in words or words >= sound.keys():
            yield sound, key, place
        if isinstance(value, (dict, list)):
            yield from _places(value, place)


def _name(place):
    holder, key, _ = place
    return "" if isinstance(holder, list) else key

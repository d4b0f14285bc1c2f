"""Copies a typeface and corrects what it says of itself: correct_face.py FONT COPY OLD=NEW [--weight 700] [--height 1066 300]

OLD=NEW changes its names, where NEW has as many letters. The height is that of its lines above and below the baseline,
in thousandths.
"""
import argparse
import struct

OWN_NAMES = 1, 2, 3, 4, 6, 16, 17  # of family and face; others hold the licence

options = argparse.ArgumentParser()
options.add_argument("source")
options.add_argument("copy")
options.add_argument("names", type=lambda names: names.split("="))
options.add_argument("--weight", type=int)
options.add_argument("--height", type=int, nargs=2)
wanted = options.parse_args()

font = bytearray(open(wanted.source, "rb").read())
number_of_tables = struct.unpack_from(">H", font, 4)[0]
tables = {font[entry:entry + 4].decode(): struct.unpack_from(">I", font, entry + 8)[0]
          for entry in range(12, 12 + 16 * number_of_tables, 16)}


def put(table, offset, *numbers):
    struct.pack_into(f">{len(numbers)}h", font, tables[table] + offset, *numbers)


def rename():
    start = tables["name"]
    _, count, texts = struct.unpack_from(">HHH", font, start)
    for record in range(start + 6, start + 6 + 12 * count, 12):
        platform, _, _, name, length, offset = struct.unpack_from(">6H", font, record)
        if name not in OWN_NAMES:
            continue
        old, new = (text.encode("latin-1" if platform == 1 else "utf-16-be") for text in wanted.names)
        text = slice(start + texts + offset, start + texts + offset + length)
        font[text] = font[text].replace(old, new)


rename()
if wanted.weight:
    put("OS/2", 4, wanted.weight)
if wanted.height:
    unit = struct.unpack_from(">H", font, tables["head"] + 18)[0]
    above, below = (round(part * unit / 1000) for part in wanted.height)
    put("hhea", 4, above, -below, 0)
    put("OS/2", 68, above, -below, 0, above, below)
open(wanted.copy, "wb").write(font)

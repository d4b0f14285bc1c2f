"""Copies a face of Courier Prime and corrects what it says of itself: tell_faces_apart.py FONT COPY Heavy 700

Debian's package calls each face "Light", so that any of them may be shown for another. A new name has five letters too.
"""
import struct
import sys

source, copy, name, weight = sys.argv[1:]
font = bytearray(open(source, "rb").read())
number_of_tables = struct.unpack_from(">H", font, 4)[0]
for entry in range(12, 12 + 16 * number_of_tables, 16):
    table, _, start, length = struct.unpack_from(">4sIII", font, entry)
    if table == b"OS/2":
        struct.pack_into(">H", font, start + 4, int(weight))
    if table == b"name":
        for encoding in ("ascii", "utf-16-be"):
            texts = font[start:start + length]
            font[start:start + length] = texts.replace("Light".encode(encoding), name.encode(encoding))
open(copy, "wb").write(font)

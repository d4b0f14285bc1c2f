"""Reads contract.md, so that what it says about a call is what the server does."""

import re
from dataclasses import dataclass, field
from pathlib import Path

SCALARS = {
    "i": lambda v: type(v) is int,
    "n": lambda v: type(v) in (int, float),
    "s": lambda v: isinstance(v, str),
    "b": lambda v: isinstance(v, bool),
    "m": lambda v: isinstance(v, str) and re.fullmatch(r"-?\d+\.\d{2,6}", v),
    "d": lambda v: isinstance(v, str) and re.fullmatch(r"\d{4}-\d\d-\d\d", v),
    "t": lambda v: isinstance(v, str) and re.fullmatch(r"\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z", v),
    "null": lambda v: v is None,
}


@dataclass
class Type:
    """A scalar's mark, a record's name, "list", "object" or "any"."""

    name: str
    nullable: bool = False
    or_empty: bool = False  # or the empty text
    other: "Type" = None  # how else it may come from other servers
    dispensable: bool = False  # they may leave it out
    item: "Type" = None
    keys: dict = field(default_factory=dict)
    optional: set = field(default_factory=set)


@dataclass
class DocumentedCall:
    section: str
    form: bool  # multipart, else JSON
    method: str
    path: str
    flags: list
    message_keys: list
    sent: Type  # what is said of it; a form's fields are texts
    reply: Type  # the payload keys beside flag and message


class Contract:
    def __init__(self, text):
        self.calls = {}
        for section in re.split(r"^## \d+\. ", text, flags=re.M):
            for row in re.findall(r"^\| \**([JM])\** (\w+) `([^`]+)`[^|]*\|([^|]*)\|([^|]*)\|([^|]*)\|$", section, re.M):
                self._add_call(section.partition("\n")[0], *row)
        # A record is a heading or a bold name; of what follows, lines that start with a key belong to it.
        bodies, record = {}, None
        for line in text.splitlines():
            if heading := re.match(r"(?:- )?\*\*(\w*)(?:\*\*)?[^:]*:?(.*)|#+ (\w+)", line):
                record = heading[1] or heading[3]
                bodies[record] = bodies.get(record, "") + (heading[2] or "")
            elif re.match(r"`\w|\(The", line):
                bodies[record] += " " + line
        self.records = {name: _Reader(body).fields() for name, body in bodies.items()}

    def _add_call(self, section, kind, method, path, sent, flags, reply):
        fields = _Reader(reply).fields()
        message_keys = [key for key in ("message", "msg") if fields.keys.pop(key, None)]
        self.calls[f"{kind} {method} {path}"] = DocumentedCall(
            section, kind == "M", method, path, re.findall("success|status", flags), message_keys or ["message"],
            _Reader(sent).fields(), fields)

    def differences(self, value, type_, place="reply"):
        """Says where a value is not what is documented. Further keys are allowed."""
        if value is None and type_.nullable or value == "" and type_.or_empty:
            return []
        if type_.name == "any":
            return []
        if type_.name == "list":
            if not isinstance(value, list):
                return [f"{place} is {value!r}, not a list"]
            return [found for n, item in enumerate(value)
                    for found in self.differences(item, type_.item, f"{place}[{n}]")]
        if type_.name in SCALARS:
            return [] if SCALARS[type_.name](value) else [f"{place} is {value!r}, not of type {type_.name}"]
        if not isinstance(value, dict):
            return [f"{place} is {value!r}, not an object"]
        keys, optional = type_.keys, type_.optional
        if type_.name != "object":
            keys, optional = self.records[type_.name].keys, self.records[type_.name].optional
        return [f"{place}.{key} is missing" for key in keys if key not in value and key not in optional] + [
            found for key, inner in keys.items() if key in value
            for found in self.differences(value[key], inner, f"{place}.{key}")]


class _Reader:
    """Reads text such as "`id` i, `name` s?, `rows` [{`id`, `seats`: i}]"."""

    def __init__(self, text):
        remark = r"\((?:[^()`]|`[^`]*`)*\)"
        while re.search(remark, text):
            text = re.sub(remark, "", text)
        self.tokens = re.findall(r"`[^`]+`|[A-Za-z']+|[^\s\w`*]", text)

    def next(self):
        return self.tokens.pop(0) if self.tokens else ""

    def skip_to(self, end):
        while self.next() not in (end, ""):
            pass

    def fields(self, end=""):
        result, untyped, optional = Type("object"), [], False

        def add(names, type_):
            result.keys.update(dict.fromkeys(names, type_))
            result.optional.update(names if optional else ())

        while (token := self.next()) not in (end, ""):
            if token[0] == "`":
                untyped.append(token.strip("`"))
                if type_ := self.type():
                    add([untyped.pop()], type_)
            elif token == ":" and untyped and (type_ := self.type()):
                add(untyped, type_)  # "`a`, `b`: i" gives both the type
                untyped = []
            elif token in ("left", "may"):  # "left out when ..:", "may be missing:"
                self.skip_to(":")
                optional = True
            elif token.isalpha():
                untyped = []  # prose
        return result

    def type(self):
        """With the marks behind it."""
        result = self.bare_type()
        while result and self.tokens and (mark := self.tokens[0]) in "?/-!":
            self.next()
            if mark == "/":
                result.other = self.bare_type()
            result.nullable |= mark == "?"
            result.dispensable |= mark == "-"
        if result and self.tokens[:3] == ["or", '"', '"']:
            result.or_empty = True
        return result

    def bare_type(self):
        token = self.tokens[0] if self.tokens else ""
        if token not in ("[", "{") and token not in SCALARS and not token[:1].isupper():
            return None
        self.next()
        if token == "{":
            result = self.fields("}")
        elif token == "[":
            result = Type("list", item=self.type() or Type("any"))
            self.skip_to("]")
        else:
            result = Type(token)
        return result


CONTRACT = Contract(Path(__file__).with_name("contract.md").read_text(encoding="utf-8"))

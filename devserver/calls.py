"""The general rules of the REST calls: who asks, what was sent, how it is answered.

An area registers a call by its name in contract.md:

    @call("J GET upi_ids")
    def upi_ids(request):
        return request.store["upi_ids"].all(business_id=request.business()["id"])

The handler returns the documented payload, or a dictionary if there are several payload keys.
"""

import json
import logging
import re
from dataclasses import dataclass

from aiohttp import web

from .contract import CONTRACT
from .sessions import session_of
from .values import as_text

log = logging.getLogger("devserver")
HANDLERS = []


class Refusal(Exception):
    """An ordinary "no", with a message for the user."""


class Failure(Exception):
    """An answer with a status of its own."""

    def __init__(self, status, message):
        super().__init__(message)
        self.status = status


@dataclass
class Handler:
    documented: object
    path: re.Pattern
    signed_in: bool
    run: object


def call(name, signed_in=True):
    documented = CONTRACT.calls[name]
    path = re.sub(r"{([^}]+)}", lambda m: f"(?P<{m[1].replace(' ', '_')}>[^/]+)", documented.path)

    def register(run):
        HANDLERS.append(Handler(documented, re.compile(path), signed_in, run))
        return run
    return register


class Request:
    """What a handler sees of a call."""

    def __init__(self, server, fields, files, session):
        self.server, self.store, self.live = server, server.store, server.live
        self.fields, self.files = fields, files
        self.message = "OK"
        self.user = session and self.store["users"].get(session["user_id"])
        self.device = session and self.store["devices"].get(session["device_id"])
        self.session = session

    def text(self, key):
        return as_text(self.fields.get(key))

    def needed(self, key):
        if (value := self.text(key)) is None:
            raise Refusal(f"{key} is missing")
        return value

    def ids(self, key):
        """Reads "12" or "12,15"."""
        return [int(id) for id in re.findall(r"\d+", self.text(key) or "")]

    def page(self, size):
        """The number of the page that is asked for, and its size."""
        page, limit = self.text("page") or "1", self.text("limit") or str(size)
        if not all(re.fullmatch(r"[1-9][0-9]{0,8}", text) for text in (page, limit)):
            raise Refusal("No such page")
        return int(page), int(limit)

    def own(self, table, id):
        """The record, if it is one of the account's."""
        row = self.store[table].get(id)
        if not row:
            raise Refusal("Not found")
        if row["user_id"] != self.user["id"]:
            raise Failure(403, "This belongs to another account")
        return row

    def business(self, key="business_id"):
        return self.own("businesses", self.needed(key))

    def keep_picture(self, area, key):
        """Stores the uploaded file and returns its path below the server's root."""
        return f"uploads/{area}/{self.server.pictures.keep(area, self.files[key][0])}"


class Api:
    def __init__(self, server):
        self.server = server

    async def answer(self, http):
        path = http.match_info["path"]
        try:
            form, fields, files = await _read(http)
        except (ValueError, UnicodeError):
            return _error(400, "The request can't be read")
        fields, controls = self.server.speech.understood(path, fields), self.server.controls
        controls.record(http, path, form, fields, files)
        if (response := controls.failure(http, path)) is not None:
            return await controls.hold(http, path, response)
        try:
            response = self._run(http, path, form, controls.noticed(path, fields), files)
            response = controls.spoiled(path, response)
        except Failure as failure:
            response = _error(failure.status, str(failure))
        except Exception:
            log.exception("%s %s failed", http.method, path)
            response = _error(500, "Internal Server Error")
        return await controls.hold(http, path, response)

    def _run(self, http, path, form, fields, files):
        candidates = [(handler, match) for handler in HANDLERS if (match := handler.path.fullmatch(path))]
        if not candidates:
            raise Failure(404, "Unknown path")
        candidates = [(h, match) for h, match in candidates if h.documented.method == http.method]
        if not candidates:
            raise Failure(405, "Unknown method")
        candidates = [(h, match) for h, match in candidates if form in (None, h.documented.form)]
        if not candidates:
            raise Failure(400, "This call takes " + ("JSON" if form else "a form"))
        handler, match = candidates[0]
        token = http.headers.get("authorization", "").removeprefix("Bearer").strip()
        try:
            with self.server.store.transaction():
                session = session_of(self.server.store, token)
                if handler.signed_in and not session:
                    raise Failure(401, "Please sign in again")
                self.server.speech.check(handler.documented, fields)
                request = Request(self.server, {**fields, **match.groupdict()}, files, session)
                payload = handler.run(request)
                return self._accepted(handler.documented, fields, request.message, payload)
        except Refusal as refusal:
            return _reply(handler.documented, False, str(refusal), {})

    def _accepted(self, documented, fields, message, payload):
        keys = list(documented.reply.keys)
        if payload is None:
            payload = {}
        elif len(keys) == 1:
            payload = {keys[0]: payload}
        if self.server.controls.on and (wrong := CONTRACT.differences(payload, documented.reply)):
            raise AssertionError("not as documented: " + "; ".join(wrong[:5]))
        return _reply(documented, True, message, self.server.speech.said(documented, fields, payload))


def _reply(documented, flag, message, payload):
    return web.json_response({
        **dict.fromkeys(documented.flags, flag), **dict.fromkeys(documented.message_keys, message), **payload})


def _error(status, message):
    return web.json_response({"status": False, "success": False, "message": message}, status=status)


async def _read(http):
    """Returns whether it is a form (None: there is no body), the fields and the files."""
    fields = dict(http.query)
    if not http.body_exists or http.content_length == 0:
        return None, fields, {}
    if http.content_type == "multipart/form-data":
        parts = await http.post()
        files = {key: parts.getall(key) for key, value in parts.items() if isinstance(value, web.FileField)}
        return True, {**fields, **nested((key, value) for key, value in parts.items() if key not in files)}, files
    body = json.loads(await http.text())
    if not isinstance(body, dict):
        raise ValueError("not a JSON object")
    return False, {**fields, **body}, {}


def nested(pairs):
    """Turns "payments[0][bill_id]" back into a list of objects."""
    result = {}
    for key, value in pairs:
        *way, last = re.findall(r"[^\[\]]+", key) or [key]
        place = result
        for step in way:
            place = place.setdefault(step, {})
            if not isinstance(place, dict):
                raise ValueError(f"{key} contradicts another field")
        place[last] = value
    return {key: _listed(value) for key, value in result.items()}


def _listed(value):
    if not isinstance(value, dict):
        return value
    items = {key: _listed(inner) for key, inner in value.items()}
    if all(key.isdecimal() for key in items):
        return [items[key] for key in sorted(items, key=int)]
    return items

"""The pages that the program shows in its web view."""

from aiohttp import web

PAGES = {
    "terms-and-condition": ("Terms and conditions", "Quorvan keeps your bills. You keep your customers happy."),
    "privacy-policy": ("Privacy policy", "Your shop's data is yours. We show it to nobody else."),
    "refund-policy": ("Refund policy", "Not happy? Tell us within 30 days and you get your money back."),
    "contact-us": ("Contact us", "Write to help@example.in. We answer the same day, in Hindi and English."),
    "about-us": ("About us", "We make the till that small shops and restaurants like to use.")}

LAYOUT = """<!doctype html>
<html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>{0}</title>
<style>body {{ font: 18px/1.6 sans-serif; max-width: 36em; margin: 4em auto; padding: 0 1em; color: #1f3350 }}
h1 {{ color: #336fbf }}</style>
<h1>{0}</h1><p>{1}</p></html>
"""


def settings(root):
    """What leads a client to these pages."""
    return {"pelloraSite": root, "termsPage": root + "terms-and-condition", "privacyPage": root + "privacy-policy",
            "makerPage": root + "about-us"}


async def answer(http):
    return web.Response(text=LAYOUT.format(*PAGES[http.match_info["page"]]), content_type="text/html")

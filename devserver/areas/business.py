"""Businesses, their categories and their registration."""

import json

from ..calls import Refusal, call
from ..categories import SUB_CATEGORIES, SUPER_CATEGORIES, icon, mappings, slug
from ..values import SINCE_EVER, now
from .settings import show_gst

UNUSED = dict.fromkeys([
    "close_status", "avg_rating", "is_verified", "is_featured", "parking_available", "home_service", "product_seller",
    "service_provider", "delivery_available", "title", "bussiness_type", "cover_photo", "facebook_url", "youtube_url",
    "instagram_url", "linkedin_url", "twitter_url", "google_plus_url", "google_map_location_url", "bussiness_website",
    "establishment_year", "establishment_month", "latitude", "longitude", "reg_no", "slug", "manage_by",
    "customer_executive", "description", "service_area", "payment_methods", "meta_title", "meta_description",
    "search_keywords"])
EDITABLE = ["gst", "gst_no", "gst_percentage", "bussiness_name", "bussiness_emails", "sub_category", "super_category",
            "address_1", "contact_details"]
STORED = dict.fromkeys([
    "bussiness_logo", "address_2", "address_3", "landmark", "area", "city", "state", "pincode", "bussiness_images",
    "child_category", *EDITABLE])
ACTIVE, UNDER_REVIEW = 1, 2


def add_business(store, user, **fields):
    row = store["businesses"].add(user_id=user["id"], create_by=user["id"],
                                  **{**STORED, "gst": "2", "status": UNDER_REVIEW, **fields})
    row["unqiue_id"] = f"QB{row['id']:06}"
    return row


@call("M POST bussiness/my_bussinesses")
def my_businesses(request):
    return [{**UNUSED, **row, "business_id": row["id"], "created_at": row["createdAt"],
             "category_mappings": mappings(row)}
            for row in request.store["businesses"].all(user_id=request.user["id"])]


@call("M POST bussiness/business_add")
def business_add(request):
    sent = {key: value for key in EDITABLE if (value := request.text(key))}
    if "contact_details" in sent and not isinstance(json.loads(sent["contact_details"]), list):
        raise Refusal("The contact details can't be read")
    if request.text("id"):
        business = request.business("id")
        business.update(sent, updatedAt=now())
        request.message = "Business updated"
    else:
        if "bussiness_name" not in sent:
            raise Refusal("Enter the name of the business")
        business = add_business(request.store, request.user, **sent)
        if "gst_no" in sent:
            show_gst(request.store, business)
        request.message = "Business added. We will review it soon."
        if not request.server.controls.on:  # nobody could
            business["status"] = ACTIVE
            request.message = "Business added"
    if request.text("remove_logo") == "yes":
        business["bussiness_logo"] = None
    if "business_logo" in request.files:
        business["bussiness_logo"] = request.keep_picture("business", "business_logo")
    return business["id"]


DATES = {"createdAt": SINCE_EVER, "updatedAt": SINCE_EVER}


@call("J POST bussiness/super_categories")
def super_categories(request):
    return [{"id": id, "name": name, "icon": icon(id), "status": "1", **DATES}
            for id, name in SUPER_CATEGORIES.items()]


@call("J POST bussiness/sub_child_category")
def sub_categories(request):
    wanted = request.ids("super_category_id") or list(SUPER_CATEGORIES)
    chosen = [id for business in request.store["businesses"].all() for id in (business["sub_category"] or "").split(",")]
    return [{"id": id, "super_category_id": above, "sub_category_id": id, "name": name, "slug": slug(name),
             "description": name, "icon": icon(above), "status": "1", "business_count": chosen.count(str(id)), **DATES}
            for id, (above, name) in SUB_CATEGORIES.items() if above in wanted]

/*
 * Ties the members of a catalogue row and of its variants to their JSON names. Both records
 * require the same three numbers, the two prices and the stock, besides an id. The row also gets a
 * key of its own, which is put together from two ids once they have been through the JSON.
 */
#include "catalogue/listing/product_list_datum.h"

void ProductListDatum::Variant::fields(Fields &json)
{
    json.required("id", id);
    json("product_id", productId);
    json("variant_name", variantName);
    json("sku", sku);
    json.required("unit_price", unitPrice);
    json.required("purchase_price", purchasePrice);
    json.required("current_stock", currentStock);
    json("status", status);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}

void ProductListDatum::fields(Fields &json)
{
    // This id and the product name each have a second JSON name, "id" and "name", which the plain
    // id and name members below use as well.
    json.required("product_id", productId, "id");
    json("product_name", productName, "name");
    json("id", id);
    json("added_by", addedBy);
    json("user_id", userId);
    json("name", name);
    json("slug", slug);
    json("product_type", productType);
    json("category_id", categoryId);
    json("sub_category_id", subCategoryId);
    json("sub_sub_category_id", subSubCategoryId);
    json("brand_id", brandId);
    json("unit", unit);
    json("min_qty", minQty);
    json("refundable", refundable);
    json("images", images);
    json("thumbnail", thumbnail);
    json("variant_product", variantProduct);
    json.required("unit_price", unitPrice);
    json.required("purchase_price", purchasePrice);
    json("tax", tax);
    json("tax_type", taxType);
    json("tax_model", taxModel);
    json("discount", discount);
    json("discount_type", discountType);
    json.required("current_stock", currentStock);
    json("minimum_order_qty", minimumOrderQty);
    json("details", details);
    json("status", status);
    json("code", code);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
    json("approved_status", approvedStatus);
    json("approved_by", approvedBy);
    json("product_created_at", productCreatedAt);
    json("variant_id", variantId);
    json("variant_name", variantName);
    json("variant_sku", variantSku);
    json("variant_unit", variantUnit);
    json("is_variant", isVariant);
    json("variants", variants);
    // Has to come after both ids. Variant 3 of product 12 gets "12/3", and a row whose variantId
    // is 0 gets "12/0", so the rows of one product stay apart.
    key = QStringLiteral("%1/%2").arg(productId).arg(variantId);
}

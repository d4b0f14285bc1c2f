#include "business/saving/business_values.h"
#include "server/laid_over.h"

using namespace Qt::StringLiterals;

BusinessValues BusinessValues::unchanged(const MybusinessDatum &stored)
{
    BusinessValues values{.id = stored.recordId, .gstRegistered = stored.isGstRegistered()};
    if (!stored.contactDetails.isEmpty()) values.contactDetails = stored.contactDetails;
    return values;
}

BusinessValues BusinessValues::onTopOf(const BusinessValues &stored, const BusinessValues &opened) const
{
    BusinessValues values =
        laidOver(stored, *this, {opened}, &BusinessValues::gstRegistered, &BusinessValues::gstNo,
                 &BusinessValues::gstPercentage, &BusinessValues::name, &BusinessValues::emails,
                 &BusinessValues::address, &BusinessValues::categories, &BusinessValues::logoFile,
                 &BusinessValues::logoRemoved);
    if (contactDetails != opened.contactDetails)
        values.contactDetails = BusinessContact::withPhone(
            stored.contactDetails,
            BusinessContact::firstOf(contactDetails).value_or(BusinessContact()).phone);
    return values;
}

void BusinessValues::removeBusinessLogo()
{
    logoFile.clear();
    logoRemoved = true;
}

static QString joined(const QList<SubChild_CategoryModalDatum> &categories,
                      int SubChild_CategoryModalDatum::*key)
{
    QStringList ids;
    for (const SubChild_CategoryModalDatum &category : categories)
        if (category.*key) ids += QString::number(category.*key);
    ids.removeDuplicates();
    return ids.join(u',');
}

FormData BusinessValues::form() const
{
    FormData form;
    const auto add = [&form](const QString &key, const QString &text) {
        if (const QString trimmed = text.trimmed(); !trimmed.isEmpty()) form.add(key, trimmed);
    };
    if (id) form.add(u"id"_s, id);
    form.add(u"gst"_s, gstRegistered ? u"1"_s : u"2"_s);
    if (gstRegistered) {
        add(u"gst_no"_s, QString(gstNo).remove(u' ').toUpper()); // as isValidGST() has looked at it
        add(u"gst_percentage"_s, gstPercentage);
    }
    add(u"bussiness_name"_s, name);
    add(u"bussiness_emails"_s, emails);
    form.add(u"allow_for_billing"_s, u"1"_s);
    add(u"sub_category"_s, joined(categories, &SubChild_CategoryModalDatum::id));
    add(u"super_category"_s, joined(categories, &SubChild_CategoryModalDatum::superCategoryId));
    add(u"address_1"_s, address);
    form.add(u"contact_details"_s, contactDetails);
    if (!logoFile.isEmpty())
        form.addFile(u"business_logo"_s, logoFile);
    else if (logoRemoved)
        form.add(u"remove_logo"_s, u"yes"_s);
    return form;
}

// A mapping that stays is kept whole: only the server knows whether a category has food types.
static CategoryMapping mappingFor(const SubChild_CategoryModalDatum &category,
                                  const QList<CategoryMapping> &before)
{
    for (const CategoryMapping &mapping : before)
        if (mapping.type == CategoryMapping::SubCategory && mapping.categoryId == category.id) return mapping;
    return {.categoryId = category.id,
            .type = CategoryMapping::SubCategory,
            .name = category.name,
            .icon = category.icon};
}

void BusinessValues::applyTo(MybusinessDatum &record) const
{
    const FormData sent = form();
    QJsonObject json = record.toJson();
    for (const auto &[key, text] : sent.fields())
        json.insert(key, text); // the form names its fields as the record does
    record = MybusinessDatum::fromJson(json).value_or(record);

    if (json.contains(u"remove_logo")) record.bussinessLogo.clear();
    if (categories.isEmpty()) return;
    const QList<CategoryMapping> before = std::exchange(record.categoryMappings, {});
    for (const SubChild_CategoryModalDatum &category : categories)
        record.categoryMappings += mappingFor(category, before);
}

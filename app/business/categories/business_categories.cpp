#include "business/categories/business_categories.h"
#include "business/mybusiness_datum.h"

using namespace Qt::StringLiterals;

static ListSource allSuperCategories()
{
    return {.label = u"super_categories Api"_s, .path = u"bussiness/super_categories"_s, .flag = "success"};
}

static ListSource subCategoriesOf(const QString &superCategoryIds)
{
    return {.label = u"sub_child_category Api"_s,
            .path = u"bussiness/sub_child_category"_s,
            .parameters = {{u"super_category_id"_s, superCategoryIds}},
            .flag = "success"};
}

BusinessCategories::BusinessCategories()
    : m_superCategories(allSuperCategories),
      m_subChildCategories([this] { return subCategoriesOf(m_superCategoryIds); })
{
}

QCoro::Task<bool> BusinessCategories::Sub_Childcategory(QString superCategoryIds)
{
    if (std::exchange(m_superCategoryIds, superCategoryIds) != superCategoryIds) m_subChildCategories.clear();
    return m_subChildCategories.load();
}

QList<SubChild_CategoryModalDatum> BusinessCategories::mappedTo(const MybusinessDatum &record) const
{
    QList<SubChild_CategoryModalDatum> mapped = m_subChildCategories.rows();
    mapped.removeIf([&](const SubChild_CategoryModalDatum &category) {
        return std::ranges::none_of(record.categoryMappings, [&](const CategoryMapping &mapping) {
            return mapping.type == CategoryMapping::SubCategory && mapping.categoryId == category.id;
        });
    });
    return mapped;
}

void BusinessCategories::reset()
{
    m_superCategoryIds.clear();
    m_superCategories.clear();
    m_subChildCategories.clear();
}

#pragma once
#include "business/categories/category_list.h"
#include "business/categories/category_records.h"
#include "core/provider.h"

struct MybusinessDatum;
class BusinessCategories;
inline constexpr Provider<BusinessCategories> businessCategories;

// What kinds of business there are. Which of them a user has ticked belongs to his page.
class BusinessCategories : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(ListLoader *superCategories READ superCategories CONSTANT)
    Q_PROPERTY(ListLoader *subChildCategories READ subChildCategories CONSTANT)
public:
    QUORVAN_PROVIDED(BusinessCategories, businessCategories)

    CategoryList<SuperCategoryDatum> *superCategories() { return &m_superCategories; }
    CategoryList<SubChild_CategoryModalDatum> *subChildCategories() { return &m_subChildCategories; }

    QCoro::Task<bool> super_categories() { return m_superCategories.load(); }
    QCoro::Task<bool> Sub_Childcategory(QString superCategoryIds = {}); // "3,4"; empty: of all

    // Those of the loaded sub-categories that this business has, in the list's order.
    QList<SubChild_CategoryModalDatum> mappedTo(const MybusinessDatum &record) const;

    void reset(); // the session has ended

private:
    BusinessCategories();

    QString m_superCategoryIds;
    CategoryList<SuperCategoryDatum> m_superCategories;
    CategoryList<SubChild_CategoryModalDatum> m_subChildCategories;
};

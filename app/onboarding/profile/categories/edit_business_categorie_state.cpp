#include "onboarding/profile/categories/edit_business_categorie_state.h"
#include "business/categories/business_categories.h"

using namespace Qt::StringLiterals;

void EditBusinessCategorieState::getdata()
{
    businessCategories->super_categories();
}

void EditBusinessCategorieState::toggleSuperCategory(int id)
{
    if (!m_superCategories.removeOne(id)) m_superCategories.append(id);
    if (m_superCategories.isEmpty()) m_childCategories.replaceRows({});
    chooseCategories({});
}

void EditBusinessCategorieState::chooseCategories(const QVariantList &chosen)
{
    m_selectedChildCategories = chosen;
    if (chosen.isEmpty()) {
        m_selectedSubCategories.clear();
        businessCategories->subChildCategories()->clear();
    } else {
        QStringList ids;
        for (const QVariant &category : chosen)
            ids.append(category.toMap().value(u"id"_s).toString());
        businessCategories->Sub_Childcategory(ids.join(u','));
    }
    Q_EMIT changed();
}
